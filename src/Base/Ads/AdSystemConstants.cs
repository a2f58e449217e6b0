namespace MAVRO.Base.Ads;

/// <summary>Fixed names of the adverts.</summary>
public static class AdSystemConstants
{
    public const string ConfigurationAsset = "adverts/configuration", AdapterListAsset = "adverts/networks";
    public const string DefaultAdvertisingIdentifier = "00000000-0000-0000-0000-000000000000";

    /// <summary>What services call the two kinds of advert.</summary>
    public enum AdUnitTypes { rewarded_video, interstitial }
}
