using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Events;
using MAVRO.UI.Root;

namespace MAVRO.UI.Controls;

/// <summary>The button of the game. Its look is an animator with the bool parameters named here.</summary>
public class MAVROButton : Clickable
{
    public const string AnimatorParameterIsPointerOnTop = "IsPointerOnTop", AnimatorParameterIsPressed = "IsPressed";
    public const string AnimatorParameterInteractionChanged = "InteractionChanged", AnimatorParameterIsDisabled = "IsDisabled";

    /// <summary>In seconds. Until then a finger may still tap at the view before: it would pay for what it has not seen.</summary>
    private const double LastTapAtAnotherView = 0.4;

    /// <summary>In seconds. What was bought may have left a new price there, which nobody has read.</summary>
    private const float TimeToReadPrice = 0.5f;

    [Authored] private Action? _onClick;
    [Authored] private Animator? _animator;
    [Authored] private bool _isDisabled;

    private int _isPointerOnTopHash, _isPressedHash, _interactionChangedHash, _disabledHash;
    private bool _hasMappedStringsToHashes, _hasDisabledVisuals, _isPressedTooEarly;
    private float _spentAt = float.NegativeInfinity;

    /// <summary>For listeners of code. Those that content wires are its own.</summary>
    public ListenerList<Action> OnClick { get; } = new(1);
    [Authored] public event Action? OnPressedStarted, OnPressedEnded;

    /// <summary>The sound of a click if there is no clip. 0: none.</summary>
    [Authored] public EventId ClickSoundId { get; set; } = EventId.Audio_GuiTab;
    [Authored] public AudioClipInfo? ClickSoundInfo { get; set; }

    /// <summary>What most players press on this screen. Enter does.</summary>
    [Authored] public bool IsMain { get; private set; }

    /// <summary>It takes money. Enter only points to it: the next one presses. And no press counts that began as soon as the view was there.</summary>
    [Authored] public bool Spends { get; private set; }

    public bool IsDisabled
    {
        get => _isDisabled;
        set
        {
            _isDisabled = value;
            if (_hasDisabledVisuals) UpdateVisuals();
        }
    }

    protected override bool IsMeant => !_isPressedTooEarly && VantorTime.unscaledTime - _spentAt >= TimeToReadPrice;

    /// <summary>What content wired stays.</summary>
    public void RemoveAllListeners() => OnClick.Clear();

    /// <summary>Presses it by code, or for another button.</summary>
    [Authored] public void FakeClick() => Clicked();

    public override void OnPointerDown(PointerData pointer)
    {
        _isPressedTooEarly = Spends && UIManager.Instance is { NavigationManager.SecondsInView: < LastTapAtAnotherView };
        base.OnPointerDown(pointer);
    }

    protected override void OnCreated()
    {
        MapParameters();
        OnAwake();
    }

    protected virtual void OnAwake() { }

    /// <summary>It may have been disabled while it was not there to show it.</summary>
    protected override void OnEnabled()
    {
        if (_hasMappedStringsToHashes) UpdateVisuals();
    }

    protected override void Clicked()
    {
        if (_isDisabled || InteractionBlocker.IsBlocking) return;
        if (Spends) _spentAt = VantorTime.unscaledTime;
        PlayClickSound(ClickSoundInfo, ClickSoundId);
        _onClick.Raise();
        OnClick.Raise();
    }

    protected override void SetPressed(bool pressed)
    {
        base.SetPressed(pressed);
        if (pressed) OnPressedStarted.Raise();
        else OnPressedEnded.Raise();
    }

    protected override void UpdateVisuals()
    {
        if (!_animator.IsAlive()) return;
        if (!_hasMappedStringsToHashes) AppLegacyLoggers.Instance.UI.Error("MAVROButton failed to match string to parameters in attached animation controller, unable to update bool conditions");
        if (!SceneObject.Active) return;
        _animator.SetBool(_isPointerOnTopHash, _isPointerOnTop);
        _animator.SetBool(_isPressedHash, _isPressed);
        _animator.SetBool(_interactionChangedHash, _interactionChanged);
        if (_hasDisabledVisuals) _animator.SetBool(_disabledHash, _isDisabled);
    }

    private void MapParameters()
    {
        if (!_animator.IsAlive()) return;
        foreach (var parameter in _animator.Parameters)
        {
            switch (parameter.Name)
            {
                case AnimatorParameterIsPointerOnTop: _isPointerOnTopHash = parameter.Id; break;
                case AnimatorParameterIsPressed: _isPressedHash = parameter.Id; break;
                case AnimatorParameterInteractionChanged: _interactionChangedHash = parameter.Id; break;
                case AnimatorParameterIsDisabled: (_disabledHash, _hasDisabledVisuals) = (parameter.Id, true); break;
            }
        }
        _hasMappedStringsToHashes = _isPointerOnTopHash != 0 && _isPressedHash != 0 && _interactionChangedHash != 0;
        if (_isPointerOnTopHash == 0) ReportMissing("IsPointerOnTop");
        if (_isPressedHash == 0) ReportMissing("IsPressed");
        if (_interactionChangedHash == 0) ReportMissing("IsInteractionChanged");
    }

    private static void ReportMissing(string parameter) =>
        AppLegacyLoggers.Instance.UI.Error($"MAVROButton failed to find the {parameter} parameter in the attached animation controller - this must be addressed for animations to work properly.");
}
