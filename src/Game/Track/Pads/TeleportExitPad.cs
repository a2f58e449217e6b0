using MAVRO.Base.Logging;

namespace MAVRO.Track.Pads;

/// <summary>Where a teleporter leads to.</summary>
public sealed class TeleportExitPad : Component
{
    [Authored] private List<TeleporterJumpCurve> _exitCurves = [];

    /// <summary>The one for the highest speed that the character has. None: it just goes on.</summary>
    public TeleporterJumpCurve? GetExitCurveOrNull(float forwardVelocity, bool forceFirstEntry)
    {
        var best = forceFirstEntry && _exitCurves.Count > 0 ? _exitCurves[0] : null;
        foreach (var curve in _exitCurves)
            if (curve.CharacterSpeedCondition <= forwardVelocity && (best == null || curve.CharacterSpeedCondition > best.CharacterSpeedCondition)) best = curve;
        return best;
    }

    protected override void OnCreated()
    {
        if (_exitCurves.Count != SceneObject.Children.Count) EngineLog.Warning("ExitCurve list count does not match amount of children.");
    }
}
