using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>The panels of a screen that transitions move. At rest each is active, upright, unscaled and at zero: author them so.</summary>
public sealed class AnimationTargets : Component
{
    [Authored] private Rect? _defaultPanel;
    [Authored] private List<Rect> _allTargets = [];

    /// <summary>The one that scales and fades.</summary>
    public Rect? DefaultTarget => _defaultPanel;
    public IReadOnlyList<Rect> AllTargets => _allTargets;

    public void ResetAnimationTargets()
    {
        foreach (var target in _allTargets)
        {
            if (!target.IsAlive()) continue;
            target.SceneObject.Active = true;
            target.LocalPosition = Vector3.Zero;
            target.Rotation = Quaternion.Identity;
            target.LocalScale = Vector3.One;
        }
    }
}

/// <summary>Stands on an animated panel. Its clips call it at their end.</summary>
public sealed class AnimationTargetEvents : Component
{
    public event Action? OnAnimateInDone, OnAnimateOutDone;

    [Authored] public void FireAnimateInDoneEvent() => OnAnimateInDone?.Invoke();
    [Authored] public void FireAnimateOutDoneEvent() => OnAnimateOutDone?.Invoke();
}

/// <summary>Notes for authors which propagators belong to which panels.</summary>
public sealed class AnimationPropagator : Component
{
    [Authored] private List<Slices.SlicePanel> _associatedPanels = [];
    [Authored] private List<RootPropagator> _propagators = [];
}
