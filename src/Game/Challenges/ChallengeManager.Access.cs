using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Challenges;

/// <summary>Tickets to other cities, and characters who needn't rest.</summary>
public partial class ChallengeManager
{
    private const string PermanentScoreMultiplier = "permanent_score_multiplier";
    private const double SecondsAnHour = 3600;

    public bool IsAccessGranted(ChallengeInstanceData challenge) => challenge.EndAccessTs > 0
        || challenge.ParticipationCost is null or { IsFreeAccess: true } && challenge.AccessRequirementsMet();

    /// <summary>Once: who has a ticket isn't charged again.</summary>
    public void PurchaseChallengeAccess(ChallengeInstanceData challenge, Currency payout, float hours)
    {
        var end = AppCore.Time.ClientUnixTime / 1000d + hours * SecondsAnHour;
        var wallet = AppManagers.Profiles.Current.Wallet;
        if (wallet.CanAfford(payout) && Model.SetChallengeAccess(challenge, payout, end)) wallet.RemoveCurrency(payout);
    }

    /// <summary>The player never arrived.</summary>
    public void RefundAccessTransaction(ChallengeInstanceData challenge, Currency payout)
    {
        if (Model.ResetAccessTransaction(challenge)) AppManagers.Profiles.Current.Wallet.AddCurrency(payout.CurrencyType, payout.Value, RewardOrigin.Default);
    }

    /// <summary>Seconds that a ticket is good for: no longer than its line. None once it has run out.</summary>
    public double GetTicketTime(ChallengeInstanceData challenge)
    {
        var left = challenge.EndAccessTs - AppCore.Time.ClientUnixTime / 1000d;
        return Math.Max(0, Math.Min(left, (challenge.EndDate - Now).TotalSeconds));
    }

    public double GetTimeLeftInChallenge(ChallengeInstanceData challenge) => challenge.GetTimeLeftSeconds(AppCore.Time.ClientUnixTime);
    public ChallengeInstanceData? GetChallengeInTargetCity(string? city) =>
        GetCurrentChallengesByKind(ChallengeKind.City).Find(challenge => string.Equals(challenge.TargetCity, city, StringComparison.OrdinalIgnoreCase));
    public bool IsAccessInTargetCityFree(string? city) => GetChallengeInTargetCity(city) is not { } challenge || Access.GetAccessState(challenge) == AccessState.FreeAccess;
    public AccessState GetAccessState(ChallengeInstanceData? _, string? city) => GetChallengeInTargetCity(city) is { } challenge ? Access.GetAccessState(challenge) : AccessState.None;
    public double GetAccessToTargetCityTimeLeft(string? city) => GetChallengeInTargetCity(city) is { } challenge ? GetTimeLeftInChallenge(challenge) : 0;

    /// <summary>The price has been paid by now.</summary>
    /// <param name="kind">Whether it is a character or a board: see <see cref="ChallengeRequirements"/>.</param>
    public void SkipCooldown(string challengeId, RequirementType kind, string id, Action<PurchaseEventData>? callback, bool alternativeCost)
    {
        if (GetChallenge(challengeId) is not { } challenge) return;
        var cost = challenge.Requirements?.GetItemSkipCost(kind, id, Now, alternativeCost);
        Model.ResetCooldownItem(challenge, kind, id);
        callback?.Invoke(new(PurchaseStatus.Success, null, PurchaseError.None));
        OnSkipCooldown.Raise(id, cost);
    }

    /// <summary>What helps a player whose multiplier is too low. None if nothing is on offer.</summary>
    public string? GetActiveBundleId() => AppManagers.Profiles.Current.Upgrades.HasModifierFor(PermanentScoreMultiplier) ? null
        : IsProductValidForBundle(MultiplierPack) ? MultiplierPack
        : IsProductValidForBundle(WelcomePack) ? WelcomePack : null;

    public bool IsProductValidForBundle(string product) =>
        AppManagers.Shop.IsPromotionProduct(product, out var promotion) && AppManagers.Shop.IsPromotionActive(promotion) && !AppManagers.Shop.ArePromotionProductsOwned(promotion!.ID);
}
