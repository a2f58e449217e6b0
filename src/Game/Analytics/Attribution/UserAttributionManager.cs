/*
 * Connects one attribution provider with the game's deep links, ad impressions and conversion
 * values. Initialize picks the provider, starts it and subscribes to these sources, whose handlers
 * turn what they hear into tracked events or ad revenue. The Track methods go through _provider
 * and do nothing while it is null, so calls made before Initialize are dropped and not kept for
 * later. A link that started the game is stored and tracked directly, whereas one followed later
 * is raised through OnReceivedAttributionData, where ReportLink tracks it.
 */
using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Platform.Ads;

namespace MAVRO.Analytics.Attribution;

/// <summary>Finds out which advert brought a player, and brings what stands in the links that open the game. Until it has started, nothing is told to anybody.</summary>
public sealed class UserAttributionManager
{
    private const string AdMediationName = "IronSource", AdCurrency = "USD";

    /// <summary>
    /// Initialize sets it before the user is checked and the service started, so it can be there
    /// while IsInitialized is still false.
    /// </summary>
    private BaseProvider? _provider;
    private Log _logger = Log.Null;

    public static UserAttributionManager Instance { get; } = new();

    /// <summary>Exactly one of them must be of use in a build.</summary>
    public List<Func<Log, BaseProvider>> Providers { get; } = [logger => new AttributionSdkProvider(logger)];

    /// <summary>What advert networks learn about an install has changed.</summary>
    public ListenerList<Action<int>> OnReceivedConversionData { get; } = new();

    /// <summary>A link was followed while the game ran.</summary>
    public ListenerList<Action<Dictionary<string, string>>> OnReceivedAttributionData { get; } = new();

    /// <summary>What stood in the link that started the game. None without one.</summary>
    public Dictionary<string, string>? ApplicationLaunchAttributionData { get; private set; }
    public bool IsInitialized => _provider is { IsInitialized: true };

    /// <summary>May be tried again after a failure.</summary>
    /// <exception cref="UserAttributionInitException">It can't start, and says why.</exception>
    public void Initialize(Log logger, UserData user)
    {
        // Stored first, because Refuse and FindValidInstance write to it.
        _logger = logger;
        if (IsInitialized) throw Refuse("The UserAttributionManager is already initialized.");
        _provider = FindValidInstance() ?? throw Refuse("No provider found. Abort!");
        if (!user.Validate()) throw Refuse("User Id passed is empty. Abort!");
        OnReceivedConversionData.Add(ReportConversion); // the service may know something already
        try { _provider.Initialize(user); }
        catch
        {
            // Initialize adds this listener on each try, so the one from a failed try is taken
            // away before the exception goes on to the caller.
            OnReceivedConversionData.Remove(ReportConversion);
            throw;
        }
        // Reached only after the provider has started, so a failed try leaves none of the
        // subscriptions from here on behind.
        OnReceivedAttributionData.Add(ReportLink);
        SetupDeepLinking();
        Stage.Current.Part<PlatformServices>().Ads.ImpressionReady += TrackAdRevenue;
    }

    public void SetGDPRConsent(bool isGiven)
    {
        if (_provider != null) _provider.SetGDPRConsent(isGiven);
        else _logger.Error("No provider found. Can't set user's GDPR choice.");
    }

    public void SetUninstallToken(string token) => _provider?.SetServerUninstallToken(token);
    public void TrackLogin() => TrackEvent("login");
    public void TrackCompleteRegistration() => TrackEvent("complete_registration");
    public void TrackTutorialStart() => TrackEvent("tutorial_started");
    public void TrackTutorialEnd() => TrackEvent("tutorial_completion");
    public void TrackFirstTimePurchase() => TrackEvent("first_time_purchase");
    public void TrackIAP(decimal price, string currency) => _provider?.TrackIAP(price, currency);
    public void TrackEvent(string name, IReadOnlyDictionary<string, string>? data = null) => _provider?.TrackEvent(name, data);

    /// <summary>What stands after the first question mark. A link that says nothing comes whole, as "attribution".</summary>
    public Dictionary<string, string>? ResolveAttributionData(string link)
    {
        if (link.Length == 0)
        {
            _logger.Error("Received a deep link event with no data. Ignoring.");
            return null;
        }
        // A link such as "open" holds no pairs, so the dictionary is empty and the result below is
        // attribution = open.
        if (GetAttributionDataFromUrl(link) is { Count: > 0 } data) return data;
        _logger.Warning("Could not resolve attribution data received. Adding it to dictionary under the key *attribution*");
        return new() { ["attribution"] = link };
    }

    /// <summary>Nothing is decoded. Of two with one name the first counts.</summary>
    private Dictionary<string, string> GetAttributionDataFromUrl(string link)
    {
        var data = new Dictionary<string, string>();
        // The split cuts at each question mark and ampersand, and the part before the first of
        // them is skipped. From "open?a=1&b&a=2&c=" come the pieces a=1, b, a=2 and c=. The first
        // is taken, b has no equals sign and is passed over, a=2 is logged as a duplicate, and c
        // is kept with an empty value. A piece with two equals signs, such as d=1=2, falls into
        // three parts and is passed over too.
        foreach (var piece in link.Split('?', '&').Skip(1))
        {
            if (piece.Split('=') is not [var key, var value]) continue;
            if (!data.TryAdd(key, value)) _logger.Error($"Duplicate key {key} with value: {value} found in attribution data. This is not supported. Ignoring.");
        }
        return data;
    }

    private void SetupDeepLinking()
    {
        var links = Stage.Current.Part<WebLinks>();
        // An empty launch link means the game was started without one. It is skipped here, so the
        // property stays null and no error is logged.
        if (links.Launch.Length > 0) ApplicationLaunchAttributionData = ResolveAttributionData(links.Launch);
        links.Activated += OnDeepLink;
        // The launch link isn't raised through OnReceivedAttributionData, so whoever needs it has
        // to read the property.
        if (ApplicationLaunchAttributionData != null) TrackEvent("user_launch_attribution", ApplicationLaunchAttributionData);
    }

    private void OnDeepLink(string link)
    {
        // An empty link resolves to null, and then no listener is called.
        if (ResolveAttributionData(link) is { } data) OnReceivedAttributionData.Raise(data);
    }

    private void ReportConversion(int value) =>
        TrackEvent("user_conversion", new Dictionary<string, string> { ["ConversionValue"] = value.ToString(CultureInfo.InvariantCulture) });

    private void ReportLink(Dictionary<string, string> data) => TrackEvent("user_attribution", data);

    /// <summary>
    /// An impression without revenue is still reported, with 0 as its amount.
    /// </summary>
    private void TrackAdRevenue(AdImpression impression) => _provider?.TrackAdRevenue(new(AdMediationName, AdCurrency, impression.Revenue ?? 0)
    {
        AdUnitId = impression.InstanceId,
        AdUnitName = impression.InstanceName,
        ImpressionId = impression.AuctionId,
        NetworkName = impression.AdNetwork,
        AdPlacementName = impression.Placement,
        AdType = impression.AdUnit,
        Precision = impression.Precision
    });

    /// <summary>
    /// A provider that throws while it is made or checked is logged and left out, so it can't keep
    /// a working one from being found. Two valid providers give null just as none does: Initialize
    /// then refuses to start, and the first isn't quietly preferred.
    /// </summary>
    private BaseProvider? FindValidInstance()
    {
        var valid = new List<BaseProvider>();
        foreach (var make in Providers)
        {
            try
            {
                if (make(_logger) is var provider && provider.IsValidInstance()) valid.Add(provider);
            }
            catch (Exception e) { _logger.Error($"Exception while creating an attribution provider. {e.Message}"); }
        }
        if (valid is [var only]) return only;
        var types = string.Join(", ", valid.Select(provider => provider.GetType().FullName));
        _logger.Error(valid.Count == 0
            ? "Could not find any valid provider!"
            : $"We found multiple valid providers. This should not happen. The found types are: {types}");
        return null;
    }

    /// <summary>
    /// Hands the exception back and leaves the throwing to the caller, which lets Initialize use it
    /// after a ?? as well as in a plain throw.
    /// </summary>
    private UserAttributionInitException Refuse(string reason)
    {
        _logger.Error(reason);
        return new(reason);
    }
}
