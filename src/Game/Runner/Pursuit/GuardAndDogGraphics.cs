using MAVRO.Core.Logging;
using MAVRO.Engine.Animation;

namespace MAVRO.Runner.Pursuit;

/// <summary>The two models, and what both are told.</summary>
public sealed class GuardAndDogGraphics : Component
{
    [Authored] private Animator? _guardAnimator;
    [Authored] private Animator? _dogAnimator;

    /// <summary>What can be seen of them: hidden, they go on moving.</summary>
    [Authored] private SceneObject? _guardModel;
    [Authored] private SceneObject? _dogModel;
    [Authored] private bool _debug;

    public bool IsVisible { get; private set; }
    public Transform? GuardTransform => _guardAnimator.OrNull()?.Transform;
    public Transform? DogTransform => _dogAnimator.OrNull()?.Transform;

    public void SetVisible(bool visible)
    {
        IsVisible = visible;
        if (_guardModel.IsAlive()) _guardModel.Active = visible;
        if (_dogModel.IsAlive()) _dogModel.Active = visible;
    }

    public void SetTrigger(int id)
    {
        if (_debug) EngineLog.Info($"Set trigger {id}");
        _guardAnimator.OrNull()?.SetTrigger(id);
        _dogAnimator.OrNull()?.SetTrigger(id);
    }

    public void SetBool(int id, bool value)
    {
        if (_debug) EngineLog.Info($"Set bool {id} {value}");
        _guardAnimator.OrNull()?.SetBool(id, value);
        _dogAnimator.OrNull()?.SetBool(id, value);
    }

    public void SetTriggersDelayed(int id, float dogDelay, float guardDelay)
    {
        if (_debug) EngineLog.Info($"Set trigger delayed {id} {dogDelay} {guardDelay}");
        Run(SetDelayed(_dogAnimator, id, dogDelay));
        Run(SetDelayed(_guardAnimator, id, guardDelay));
    }

    private static IEnumerator<Wait> SetDelayed(Animator? animator, int id, float seconds)
    {
        yield return Wait.Seconds(seconds);
        animator.OrNull()?.SetTrigger(id);
    }
}
