using MAVRO.Presentation.Effects;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Brings the runner an effect that is none of the city's, as long as it is there itself: for the days of an event.</summary>
public sealed class ThemeEffectVisitor : Component
{
    /// <summary>Switched off: until there is a runner, it must not hear of runs.</summary>
    [Authored] private ThemeEffect _effect;
    private bool _isWithRunner;

    protected override void OnUpdate()
    {
        if (!_isWithRunner)
        {
            if (RunCharacter.Motor is not { } runner) return;
            _effect.SceneObject.Active = true;
            _effect.Initialize(runner.Transform);
            _isWithRunner = true;
        }
        _effect.UpdateEffect();
    }
}
