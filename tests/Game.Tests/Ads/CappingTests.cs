/*
 * Checks the two ways in which adverts are capped: by the player's region and day, and by rules
 * written in content. The first test fills in a household's profile and asks the regional
 * condition. The second builds a content library in memory, whose rule list names its conditions
 * by asset, and FixedConditional gives those a known answer.
 */
using MAVRO.Ads.Placements;
using MAVRO.App.Core;
using MAVRO.Base.Ads.Capping;
using MAVRO.Content;
using MAVRO.Engine.Authoring;
using MAVRO.Game.Tests.Economy;
using AdUnit = MAVRO.Base.Ads.Capping.ClientCappingConditionalList.AdUnit;

namespace MAVRO.Game.Tests.Ads;

public sealed class CappingTests
{
    [Theory]
    [InlineData("de", 8, 0, true)]
    [InlineData("de", 7, 0, false)]
    [InlineData("de", 8, 1, false)] // yesterday's
    [InlineData("DE", 8, 0, false)]
    public void Germany_allows_eight_films_of_the_day(string region, int seen, int daysAgo, bool isCapped)
    {
        using var household = new Household();
        var views = Household.Profile.AdPlacement;
        (Household.Profile.DataConsent.Region, views.TotalDailyCount, views.AdPlacementsDailyViews.LastCapReset) = (region, seen, AppCore.Time.ClientTime.AddDays(-daysAgo));
        // The limit is reached at eight, not after it. Eight views with a reset dated yesterday no
        // longer count, and the region is compared with its case, so "DE" is not limited.
        Assert.Equal(isCapped, new RegionalComplianceConditional().IsPlacementCapped);
    }

    [Theory]
    [InlineData(AdUnit.RewardedAd, "revive", true)]
    [InlineData(AdUnit.Interstitial, "revive", true)]
    [InlineData(AdUnit.RewardedAd, "twice", false)] // only the first of a name counts
    [InlineData(AdUnit.RewardedAd, "other", false)]
    [InlineData(AdUnit.Interstitial, "other", true)]
    public void A_rule_counts_for_a_place_or_for_a_kind_of_advert(AdUnit unit, string placement, bool isCapped)
    {
        // The test's own assembly is added so that the element FixedConditional can be turned into
        // the class below. The library is local, so nothing has to be put back.
        var content = new ContentLibrary([.. GameContent.Code, typeof(CappingTests).Assembly]);
        content.Add("yes", () => """<FixedConditional IsCapped="true" />""");
        content.Add("no", () => "<FixedConditional />");
        // One yes in a list is enough, so an interstitial at "other" is capped while a rewarded
        // advert there is not. For "twice" the first entry says no and the second is ignored.
        content.Add("rules", () => """
            <ClientCappingConditionalList RewardedAds="no" Interstitials="no, yes">
              <Placements>
                <PlacementConditionalEntry PlacementName="revive" Conditional="yes" />
                <PlacementConditionalEntry PlacementName="twice" Conditional="no" /> <PlacementConditionalEntry PlacementName="twice" Conditional="yes" />
              </Placements>
            </ClientCappingConditionalList>
            """);
        Assert.Equal(isCapped, content.Get<ClientCappingConditionalList>("rules").IsPlacementCapped(unit, placement));
    }
}

public sealed class FixedConditional : ClientCappingConditional
{
    /// <summary>
    /// Filled from the attribute IsCapped. Without the attribute it stays false, which is what the
    /// asset "no" relies on.
    /// </summary>
    [Authored] private bool _isCapped;

    public override bool IsPlacementCapped => _isCapped;
}
