/*
 * Asks for a route once at entry, then dispatches its event at every update for as long as the
 * state lasts.
 */
using MAVRO.Events;
using MAVRO.Track.Routes;

namespace MAVRO.App.State;

/// <summary>Starts to lay the next track.</summary>
public sealed class RunnerStateRouteGenerate : RunnerStateMachineState
{
    protected override void OnEnterState() => RouteSystem.Instance.GenerateRoute(enableOverlay: false, source: null);
    protected override void OnStateUpdate() => EventProvider.State_RoutePrepareStarted.DispatchEvent();
}
