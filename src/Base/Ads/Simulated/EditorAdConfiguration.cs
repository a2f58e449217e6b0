/*
 * Settings for simulated adverts, one group for rewarded adverts and one for interstitials. Being
 * the active configuration is what switches the simulation on: the provider and both services ask
 * IsActive. The provider copies the watching settings into each advert it creates, while requests
 * carry the whole group along for the services to read waiting times and failure odds from.
 */
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Base.Ads.Simulated;

/// <summary>Standing in place of the configuration that ships, it makes a developer's game show coloured cards for adverts, with as many failures as wanted.</summary>
public sealed class EditorAdConfiguration : AdConfiguration
{
    /// <summary>
    /// Reserved values of CappedAdPlacement; any other value is taken as the name of a single
    /// placement.
    /// </summary>
    public const string AllAdPlacementsCappedOption = "All", NoneAdPlacementsCappedOption = "None";

    /// <summary>
    /// Always leaves the service's status as it is, Never turns each answer into a timeout, and
    /// Sometimes draws between success and timeout.
    /// </summary>
    public enum AdAvailability { Always, Never, Sometimes }

    /// <summary>Whether a failed advert closes by itself.</summary>
    public enum WatchFailureType { ForceClose, ManualClose }

    /// <summary>Whether simulated adverts play in this game.</summary>
    public static bool IsActive => ActiveConfiguration is EditorAdConfiguration;

    [Authored] public RewardedAdRequestConfiguration RewardedAdRequestConfig { get; private set; } = new();
    [Authored] public InterstitialRequestConfiguration InterstitialRequestConfig { get; private set; } = new();
    [Authored] public int EditorAdCanvasSortOrder { get; private set; }

    /// <summary>
    /// &amp;&amp; binds tighter than ||, so "All" caps whatever is asked about and "None" caps
    /// nothing, not even a placement called "None". Otherwise the names must match exactly, case
    /// included: "Shop" caps "Shop" but not "shop".
    /// </summary>
    private static bool IsCapped(string placement, string capped) => capped == AllAdPlacementsCappedOption || capped != NoneAdPlacementsCappedOption && capped == placement;

    /// <summary>Times are seconds, rates go from 0 to 1.</summary>
    public sealed class RewardedAdRequestConfiguration
    {
        /// <summary>
        /// Longer than RequestWaitTime by default, 20 against 3, so that the simulated answer is
        /// due before the attempt runs out. Keep that order when changing either, counting
        /// AvailabilityChangeDelay too.
        /// </summary>
        [Authored] public int RequestTimeout { get; private set; } = 20;
        [Authored] public AdAvailability AdAvailability { get; private set; }
        [Authored] public int WatchDuration { get; private set; } = 5;

        /// <summary>Where adverts are there only sometimes.</summary>
        [Authored] public float RequestTimeoutProbability { get; private set; } = 0.5f;
        /// <summary>
        /// Compared with a draw below 1 when the countdown ends: 0 never fails, 1 always does.
        /// </summary>
        [Authored] public float WatchFailureRate { get; private set; }
        [Authored] public int RequestWaitTime { get; private set; } = 3;
        /// <summary>
        /// Added to RequestWaitTime except where AdAvailability is Never: 3 and 2 give an answer
        /// after 5 seconds, or after 3 with Never.
        /// </summary>
        [Authored] public int AvailabilityChangeDelay { get; private set; }
        /// <summary>
        /// Matters only after a failed advert; one seen to its end waits for the key either way.
        /// </summary>
        [Authored] public WatchFailureType WatchFailureType { get; private set; } = WatchFailureType.ManualClose;
        [Authored] public string CappedAdPlacement { get; private set; } = NoneAdPlacementsCappedOption;
        [Authored] public float AdOpenDelay { get; private set; }
        [Authored] public int AdClosedDelay { get; private set; }

        public bool IsAdPlacementCapped(string placement) => IsCapped(placement, CappedAdPlacement);
    }

    /// <inheritdoc cref="RewardedAdRequestConfiguration"/>
    public sealed class InterstitialRequestConfiguration
    {
        [Authored] public int RequestTimeout { get; private set; } = 5;
        [Authored] public int WatchDuration { get; private set; } = 5;
        /// <summary>
        /// Odds that a request is answered with a timeout instead of an advert: 0 means an advert
        /// each time, 1 means none.
        /// </summary>
        [Authored] public float RequestFailureRate { get; private set; }
        [Authored] public float WatchFailureRate { get; private set; }
        [Authored] public int RequestWaitTime { get; private set; } = 3;
        [Authored] public float RequestRestartDelay { get; private set; } = 5;
        [Authored] public string CappedAdPlacement { get; private set; } = NoneAdPlacementsCappedOption;
        [Authored] public float AdClosedDelay { get; private set; }

        public bool IsAdPlacementCapped(string placement) => IsCapped(placement, CappedAdPlacement);
    }
}
