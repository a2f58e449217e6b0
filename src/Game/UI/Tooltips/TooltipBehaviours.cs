using MAVRO.App;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Tooltips;

/// <summary>A spot of a screen that hints can point at. A click on its button means that the player has understood, also where it isn't enabled.</summary>
public sealed class TooltipBehavior : Component
{
    [Authored] private Rect? _tooltipContainer;
    [Authored] private MAVROButton? _linkedButton;

    [Authored] public TooltipLocation TooltipLocation { get; private set; }

    public Rect AnchorPoint => (Rect)Transform;
    public Rect Container => _tooltipContainer.OrNull() ?? AnchorPoint;

    protected override void OnCreated()
    {
        if (_linkedButton.IsAlive()) _linkedButton.OnClick.Add(HandleClicked);
    }

    /// <summary>Not later: a screen that appears at once asks for its hints in the same frame.</summary>
    protected override void OnEnabled() => AppManagers.Tooltips.RegisterMe(this);

    protected override void OnDisabled() => AppManagers.Tooltips.UnregisterMe(this);

    private void HandleClicked() => AppManagers.Tooltips.MarkAsSeen(this, remove: true);
}

public sealed class ClickableTooltipBehaviour : Component
{
    [Authored] private MAVROButton _button;
    [Authored] private TooltipTemplate _tooltip;

    protected override void OnStarted() => Listen(_button.OnClick, _tooltip.OnTooltipClicked);
}

/// <summary>Goes with a tap. What came without being asked for goes by itself, too, once it can have been read. It comes again with its screen until somebody has followed it.</summary>
public sealed class DismissableTooltipBehaviour : Component
{
    /// <summary>In real seconds.</summary>
    private const float TimeToRead = 6, TimeToGo = 0.15f;

    [Authored] private DetectClickWidget _clickDetection;
    [Authored] private TooltipTemplate _tooltip;

    protected override void OnStarted()
    {
        _clickDetection.AddClickListener(_tooltip.HideMe);
        if (string.IsNullOrEmpty(_tooltip.TooltipId)) return;
        _tooltip.Transform.ScaleTo(0, TimeToGo).After(TimeToRead).With(Ease.InQuad).Unscaled().OnComplete(_tooltip.HideMe);
    }

    protected override void OnDestroyed() => _clickDetection.RemoveClickListener(_tooltip.HideMe);
}

/// <summary>Stays where its target is.</summary>
public sealed class MoveableTooltipBehaviour : Component
{
    private Transform? _target;
    private bool _active;

    public void StartFollowing(Transform target) => (_target, _active) = (target, true);
    public void StopFollowing() => _active = false;

    protected override void OnUpdate()
    {
        if (_active && _target.IsAlive()) Transform.Position = _target.Position;
    }
}

/// <summary>Takes the tooltips in a container along when that goes.</summary>
public sealed class TooltipParentContainerBehaviour : Component
{
    private readonly List<TooltipTemplate> _tooltips = [];

    public void Add(TooltipTemplate tooltip) => _tooltips.Add(tooltip);
    public void Remove(TooltipTemplate tooltip) => _tooltips.Remove(tooltip);

    protected override void OnDestroyed()
    {
        foreach (var tooltip in _tooltips.ToArray()) tooltip.HideMe();
        _tooltips.Clear();
    }
}
