/*
 * Decides whether the game's own rules keep an advert away from a place. IsPlacementCapped asks
 * the rule of the placement first and then those of the kind of advert; one yes is enough, and
 * without rules nothing is capped.
 */
namespace MAVRO.Base.Ads.Capping;

/// <summary>A rule for one place, whatever kind of advert comes there.</summary>
[Authored]
public sealed class PlacementConditionalEntry
{
    [Authored] public string PlacementName { get; private set; } = "";
    [Authored] public ClientCappingConditional? Conditional { get; private set; }
}

/// <summary>The game's own rules about adverts. They come before those of the service.</summary>
public sealed class ClientCappingConditionalList : DataAsset
{
    [Authored] private List<PlacementConditionalEntry> _placements = [];
    [Authored] private List<ClientCappingConditional> _rewardedAds = [], _interstitials = [];

    public enum AdUnit { RewardedAd, Interstitial }

    public bool IsPlacementCapped(AdUnit unit, string placementName)
    {
        // A place without a rule gives null, which doesn't match the pattern, so the search goes
        // on with the rules of the unit.
        if (Find(placementName) is { IsPlacementCapped: true }) return true;
        foreach (var condition in GetConditions(unit))
            if (condition.IsPlacementCapped) return true;
        return false;
    }

    public bool ContainsEntryForPlacement(string placementName) => Find(placementName) != null;
    public bool ContainsEntryForAdUnit(AdUnit unit, string typeName) => GetConditions(unit).Exists(condition => condition.GetType().FullName == typeName);

    /// <summary>The first of that name counts.</summary>
    private ClientCappingConditional? Find(string placementName)
    {
        // An entry whose rule is missing or no longer alive is passed over, and a later entry of
        // the same name can still count.
        foreach (var entry in _placements)
            if (entry.PlacementName == placementName && entry.Conditional.IsAlive()) return entry.Conditional;
        return null;
    }

    private List<ClientCappingConditional> GetConditions(AdUnit unit) => unit switch { AdUnit.RewardedAd => _rewardedAds, AdUnit.Interstitial => _interstitials, _ => [] };
}
