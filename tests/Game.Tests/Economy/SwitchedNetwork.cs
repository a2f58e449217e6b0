/*
 * Lets a test decide what callers hear about the network: both availability properties give back
 * what was set, and the connection check returns the current setting as a finished task, without a
 * request. Setting Available alone is silent, while Change also calls NotifyChange.
 */
using MAVRO.App.Network;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;

namespace MAVRO.Game.Tests.Economy;

/// <summary>There or not, as the test says.</summary>
public sealed class SwitchedNetwork : AbstractNetworkCheck
{
    public bool Available { get; set; } = true;
    public bool EverAvailable { get; set; } = true;
    public override bool IsAvailable => Available;
    public override bool WasEverAvailable => EverAvailable;
    public override NetworkStatus CurrentNetworkStatus => NetworkStatus.Invalid;
    public DateTime? TimeThere { get; init; }
    /// <summary>
    /// Without a TimeThere this is only DateTime's default, so HasServerTime has to be asked first.
    /// </summary>
    public override DateTime ServerTime => TimeThere ?? default;
    public override bool HasServerTime => TimeThere != null;
    public override int LastInternetCheckTimeMS => 0;
    public override void Initialize(HttpClient httpClient, Log log) { }
    public override Task<bool> ScheduleInternetConnectionCheck() => Task.FromResult(Available);

    /// <summary>From now on it is there or not, and everybody hears of it.</summary>
    public void Change(bool isAvailable)
    {
        // Set before the notification, so that a listener who reads IsAvailable already finds the
        // new state.
        Available = isAvailable;
        NotifyChange(isAvailable);
    }
}
