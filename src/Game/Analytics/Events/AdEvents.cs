/*
 * Describes three advert events: which parameters each carries and how they are checked. Configure
 * clears the event, fills it and returns it, so an object can be filled again and passed straight
 * on. GetValidator names the same keys with their types, so a parameter added in one has to be
 * added in the other. Placement, Screen and Available are keys taken from the base class.
 */
using MAVRO.Analytics.Validation;
using MAVRO.Base.Ads;

namespace MAVRO.Analytics.Events;

/// <summary>An advert was shown. Sent for every player who has agreed, like its loading time.</summary>
public sealed class AdImpressionDataEvent() : AnalyticsDataEvent("ad_impression")
{
    private const string Ab = "ab", Country = "country", Precision = "precision", AdNetwork = "ad_network", AdUnit = "ad_unit",
        AuctionId = "auction_id", InstanceId = "instance_id", InstanceName = "instance_name", SegmentName = "segment_name",
        EncryptedCPM = "encrypted_cpm", Revenue = "revenue", ConversionValue = "conversion_value",
        LifetimeRevenue = "lifetime_revenue", AdDisplayTimeMS = "display_time_ms";

    /// <summary>
    /// The keys whose values are text, for the loop in GetValidator. These 11 and the 5 numeric
    /// keys listed there make up the 16 that Configure fills, so a new text key belongs here as
    /// well.
    /// </summary>
    private static readonly string[] _texts =
    [
        Ab, Country, Precision, AdNetwork, AdUnit, AuctionId, InstanceId, InstanceName, SegmentName, EncryptedCPM, Placement
    ];

    public AdImpressionDataEvent Configure(ImpressionData impression)
    {
        Clear();
        AddParameter(Ab, impression.Ab);
        AddParameter(Country, impression.Country);
        AddParameter(Precision, impression.Precision);
        AddParameter(AdNetwork, impression.AdNetwork);
        AddParameter(AdUnit, impression.AdUnit);
        AddParameter(AuctionId, impression.AuctionId);
        AddParameter(InstanceId, impression.InstanceId);
        AddParameter(InstanceName, impression.InstanceName);
        AddParameter(SegmentName, impression.SegmentName);
        AddParameter(EncryptedCPM, impression.EncryptedCPM);
        AddParameter(Revenue, impression.Revenue);
        AddParameter(ConversionValue, impression.ConversionValue);
        AddParameter(LifetimeRevenue, impression.LifetimeRevenue);
        AddParameter(AdDisplayTimeMS, impression.AdDisplayTimeMS);
        AddParameter(Placement, impression.Placement);
        AddParameter(Screen, -1); // not known here
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator()
    {
        // The numeric keys are written out because their types differ, and each type has to match
        // what Configure adds, such as int for Screen, which gets -1. All of them are declared
        // mandatory and nullable, since an impression may come with values missing.
        var validator = new AnalyticsDataEventValidator()
            .Add<double>(Revenue, isMandatory: true, mayBeNull: true)
            .Add<int>(ConversionValue, isMandatory: true, mayBeNull: true)
            .Add<double>(LifetimeRevenue, isMandatory: true, mayBeNull: true)
            .Add<long>(AdDisplayTimeMS, isMandatory: true, mayBeNull: true)
            .Add<int>(Screen, isMandatory: true, mayBeNull: true);
        foreach (var text in _texts) validator.Add<string>(text, isMandatory: true, mayBeNull: true);
        return validator;
    }
}

public sealed class AdLoadingTimeDataEvent() : AnalyticsDataEvent("ad_loading_time")
{
    private const string Loading = "loading_ms";

    public AdLoadingTimeDataEvent Configure(long milliseconds)
    {
        Clear();
        AddParameter(Loading, milliseconds);
        return this;
    }

    /// <summary>
    /// The type argument follows the long that Configure takes, so the two have to change together.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<long>(Loading, new PropertyValidatorGreaterThan(0));
}

/// <summary>An advert that nobody asked for has played.</summary>
public sealed class InterstitialAdServedEvent() : AnalyticsDataEvent("interstitial_ad_served")
{
    public InterstitialAdServedEvent Configure(string placement, bool isAvailable)
    {
        Clear();
        AddParameter(Placement, placement);
        AddParameter(Available, isAvailable);
        return this;
    }

    /// <summary>
    /// Configure passes a bool, yet Available is declared as an int with its own validator, so the
    /// flag is checked in its number form.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(Placement)
        .AddMandatoryNonNull<int>(Available, new PropertyValidatorAsIntBool());
}
