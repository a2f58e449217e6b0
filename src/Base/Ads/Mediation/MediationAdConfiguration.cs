/*
 * Gives the mediation provider its settings: which kinds of advert to ask for, how long requests
 * may wait, and which app key fits the player's age. At its start the provider reads the key
 * through GetAppId and the kinds through AdUnits; the timeouts are read anew for each request it
 * makes.
 */
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Base.Ads.Mediation;

/// <summary>How long to wait for an advert, and how often to look whether there is one: all in seconds.</summary>
public sealed class RewardedAdRequestConfiguration
{
    public const int DefaultRewardedAdRequestTimeout = 20, DefaultAvailabilityCheckFrequency = 3;

    [Authored] public int RequestTimeout { get; private set; } = DefaultRewardedAdRequestTimeout;
    [Authored] public int AvailabilityCheckFrequency { get; private set; } = DefaultAvailabilityCheckFrequency;
}

/// <inheritdoc cref="RewardedAdRequestConfiguration"/>
public sealed class InterstitialRequestConfiguration
{
    public const int DefaultInterstitialRequestTimeout = 20, DefaultInterstitialRequestRetryDelay = 20;

    [Authored] public int RequestTimeout { get; private set; } = DefaultInterstitialRequestTimeout;
    [Authored] public int RequestRestartDelay { get; private set; } = DefaultInterstitialRequestRetryDelay;
    [Authored] public int AvailabilityCheckFrequency { get; private set; } = RewardedAdRequestConfiguration.DefaultAvailabilityCheckFrequency;
}

/// <summary>Which adverts there are, and the keys by which the service knows this game: others for children than for adults.</summary>
public sealed class MediationAdConfiguration : AdConfiguration
{
    [Authored] private bool _rewardedVideo = true, _interstitials = true;
    [Authored] private bool _offerwall, _banner;
    /// <summary>
    /// Authors can change this limit, and it decides the app key and the child flags sent to the
    /// networks. AdUserData.IsCoppaUser goes by its own constant, so with any value but 16 the two
    /// answers differ for some ages.
    /// </summary>
    [Authored] private int _adultAppAgeThreshold = 16;
    [Authored] private string _adultIOSAppKey = "", _childIOSAppKey = "", _adultAndroidAppKey = "", _childAndroidAppKey = "", _adultAmazonAppKey = "", _childAmazonAppKey = "";
    [Authored] private List<UserDataSet> _userDataSets = [];
    /// <summary>
    /// Made when AdUnits is first read and kept from then on, so later changes to the four switches
    /// have no effect. Callers get copies and can't alter it.
    /// </summary>
    private List<string>? _adUnits;

    /// <summary>Lets the service tell what it does.</summary>
    [Authored] public bool Debug { get; private set; }
    [Authored] public bool ValidateOnInitialize { get; private set; }
    [Authored] public bool ShouldTrackNetworkState { get; private set; }
    [Authored] public RewardedAdRequestConfiguration RewardedAdRequestConfig { get; private set; } = new();
    [Authored] public InterstitialRequestConfiguration InterstitialRequestConfig { get; private set; } = new();

    /// <summary>The kinds of adverts that the game shows, in a list of the caller's own.</summary>
    public List<string> AdUnits => [.. _adUnits ??= MakeAdUnits()];

    /// <summary>
    /// Either reason is enough for the child key. With a threshold of 16, a player of 15 gets it
    /// and one of 16 gets the adult key, unless forceChild is set.
    /// </summary>
    public string GetIOSAppId(int age, bool forceChild) => forceChild || IsChildDirected(age) ? _childIOSAppKey : _adultIOSAppKey;
    public string GetAndroidGooglePlayStoreAppId(int age, bool forceChild) => forceChild || IsChildDirected(age) ? _childAndroidAppKey : _adultAndroidAppKey;
    public string GetAndroidAmazonStoreAppId(int age, bool forceChild) => forceChild || IsChildDirected(age) ? _childAmazonAppKey : _adultAmazonAppKey;
    /// <summary>
    /// Takes the Google Play pair on whatever platform the game runs. The provider throws at its
    /// start if the chosen key is empty, so both keys of that pair have to be filled in.
    /// </summary>
    public string GetAppId(int age, bool forceChild) => GetAndroidGooglePlayStoreAppId(age, forceChild);
    public bool IsChildDirected(int age) => age < _adultAppAgeThreshold;

    /// <summary>
    /// The first set of that name, or null. The comparison is exact, so upper and lower case
    /// matter.
    /// </summary>
    public UserDataSet? UserDataSetWithName(string name) => _userDataSets.Find(set => set.Name == name);
    public bool HasUserDataSetWithName(string name) => UserDataSetWithName(name) != null;

    private List<string> MakeAdUnits()
    {
        var units = new List<string>();
        // The name of the enum member is itself the text that goes to the service, so renaming the
        // member would change what is asked for.
        if (_rewardedVideo) units.Add(nameof(AdSystemConstants.AdUnitTypes.rewarded_video));
        if (_interstitials) units.Add(nameof(AdSystemConstants.AdUnitTypes.interstitial));
        if (_offerwall) units.Add("offerwall");
        if (_banner) units.Add("banner");
        return units;
    }
}
