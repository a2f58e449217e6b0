using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Ads.Capping;

/// <summary>What authors may set about adverts. Each provider has its own kind.</summary>
public abstract class AdConfiguration : DataAsset
{
    /// <summary>The one that ships with the game, or none.</summary>
    public static AdConfiguration? ActiveConfiguration => ContentLibrary.Current?.Find<AdConfiguration>(AdSystemConstants.ConfigurationAsset);

    [Authored] public ClientCappingConditionalList? ClientCappingConditionalList { get; private set; }

    /// <summary>For those who want an advert sooner or later.</summary>
    [Authored] public int MaxAdRequestRetries { get; private set; } = 10;
}
