using MAVRO.Events;

namespace MAVRO.Track.Tunnels;

/// <summary>Tells everybody that the character is in a tunnel, and out again. Wire the triggers at its ends to it.</summary>
public sealed class TunnelEffectsModifier : Component
{
    [Authored] public void OnEnterTunnel() => EventProvider.Game_CharacterEnterTunnel.DispatchEvent();
    [Authored] public void OnExitTunnel() => EventProvider.Game_CharacterExitTunnel.DispatchEvent();
}
