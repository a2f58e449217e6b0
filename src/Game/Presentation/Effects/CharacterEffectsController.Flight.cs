/*
 * Shows and ends the effects of flying and of the pogostick. ShowFlightEffects and
 * ShowPogostickEffects work as switches: on takes an effect from the pool and ties it to the
 * attach points of the gear, off unties it, returns it and clears the field. The field tells
 * whether the effect is up, so a repeated call changes nothing. Boosts act on the running flight
 * effect, while each puff is spawned anew.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Presentation.Characters;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Effects;

public sealed partial class CharacterEffectsController
{
    private JetpackEffectsController? _flightEffects;
    private PogostickEffectsController? _pogostickEffects;

    public SceneObject? GetFlightProp(FlightMode mode) => _config.GetFlightProp(mode);

    /// <param name="flightAttachPoints">The nozzles of what the character wears.</param>
    public void ShowFlightEffects(bool show, FlightMode mode, ModelAttachPoints? flightAttachPoints)
    {
        // Returns when the wanted state is already there. Past this point, show being false means
        // that the effect is alive, and the hiding steps below rely on that.
        if (show == _flightEffects.IsAlive()) return;
        if (show)
        {
            // A mode without an effect, or gear without attach points, shows nothing.
            if (_config.GetFlightEffect(mode) is not { } template || flightAttachPoints == null) return;
            _flightEffects = Pool?.Spawn(template, Transform)?.SceneObject.Get<JetpackEffectsController>();
            _flightEffects?.AttachToJetpack(flightAttachPoints);
            _flightEffects?.StartBoost();
            return;
        }
        _flightEffects!.Detach();
        Pool?.Despawn(_flightEffects.Transform);
        _flightEffects = null;
    }

    /// <summary>
    /// Does nothing unless a flight effect is up.
    /// </summary>
    public void ShowFlightBoostEffect(float time) => _flightEffects.OrNull()?.StartBoost(time);

    public void ShowFlightPuffEffect(FlightMode mode)
    {
        if (_config.GetFlightPuff(mode) is not { } template) return;
        var puff = ShowEffect(template, _flightPuffEffectRoot.OrNull() ?? EffectsRoot, usePool: true);
        if (puff == null) return;
        if (puff.SceneObject.GetBelow<ParticleSystem>() is { } particles) particles.Replay();
        else EngineLog.Error("[CharacterEffectsController] Jetpack puff effect doesn't have a particle system!");
    }

    public void ShowPogostickEffects(bool show, ModelAttachPoints? pogostickAttachPoints = null)
    {
        if (show == _pogostickEffects.IsAlive()) return;
        if (show)
        {
            if (_config.PogostickCloud is not { } template || pogostickAttachPoints == null) return;
            _pogostickEffects = Pool?.Spawn(template, Transform)?.SceneObject.Get<PogostickEffectsController>();
            _pogostickEffects?.AttachToPogostick(pogostickAttachPoints);
            return;
        }
        _pogostickEffects!.Dettach();
        Pool?.Despawn(_pogostickEffects.Transform);
        _pogostickEffects = null;
    }
}
