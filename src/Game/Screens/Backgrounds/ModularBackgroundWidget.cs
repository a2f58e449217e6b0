/*
 * Applies colours and particles to a background. The overload that takes just a context looks up
 * the ModularBackgroundStateInfo in it and passes both on to the other, which resets the
 * particles, starts them if the settings ask for it, and applies the schema. A speed curve, if
 * there is one, is then played frame by frame in ChangeSpeed.
 */
using MAVRO.Base.Clocks;
using MAVRO.Presentation.Menus;
using MAVRO.UI.Navigation;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Backgrounds;

public enum LoadingScreenParticleDirection { None, Forward, Backward, Both }

/// <summary>The ground behind a celebration: its colours, and what streams through it.</summary>
public sealed class ModularBackgroundWidget : Component
{
    [Authored] private ModularBackgroundColorReceiver? _colorReceiver;
    [Authored] private ModularBackgroundParticles? _particlesControl;

    /// <param name="stateInfo">None: the usual colours, and nothing streams.</param>
    public void Initialize(ModularBackgroundStateInfo? stateInfo, NavigationContext? context)
    {
        // A stream from an earlier call would otherwise go on when the new settings show no
        // particles.
        _particlesControl.OrNull()?.HideParticles();
        if (stateInfo?.DynamicBackgroundSettings is { ShowParticles: true } settings) SetUpParticles(settings);
        // Without state info the context isn't consulted: even an epic result then gets the
        // default colours.
        _colorReceiver.OrNull()?.ApplySchema(stateInfo?.GetSchemaByContext(context) ?? ModularBackgroundStateInfo.DefaultSchemaId);
    }

    /// <summary>With what the view has for it.</summary>
    public void Initialize(NavigationContext? context) => Initialize(context?.TryGet<ModularBackgroundStateInfo>(out var info) == true ? info : null, context);

    private void SetUpParticles(DynamicBackgroundSettings settings)
    {
        // Covers ChangeSpeed as well, which is started only from here and uses the control without
        // a check of its own.
        if (!_particlesControl.IsAlive()) return;
        _particlesControl.SetParticleState(settings.Direction switch
        {
            ParticleDirection.Regular => LoadingScreenParticleDirection.Forward,
            ParticleDirection.Reversed => LoadingScreenParticleDirection.Backward,
            _ => LoadingScreenParticleDirection.None
        });
        if (settings is { ChangeParticleSpeed: true, ParticleSpeedChangeCurve: { } curve }) Run(ChangeSpeed(curve, settings.ParticleSpeedChangeTime));
    }

    private IEnumerator<Wait> ChangeSpeed(KeyCurve curve, float seconds)
    {
        // Time is added before the curve is read, so the first sample lies past 0 and the last may
        // lie past 1: with 2 seconds and frames of 0.3, the seventh step reads at 2.1 / 2 = 1.05.
        // If seconds is 0 the loop doesn't run, and nothing is divided by it.
        for (var time = 0f; time < seconds;)
        {
            time += VantorTime.unscaledDeltaTime;
            _particlesControl!.SetSimulationSpeed(curve.At(time / seconds));
            yield return Wait.EndOfFrame;
        }
    }
}
