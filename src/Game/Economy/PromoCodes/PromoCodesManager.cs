/*
 * Takes a promo code from the attribution of a link, has the server check it and puts its rewards
 * into the profile. A code moves from _pendingCode through Redeem into PendingToClaim, and
 * ConsumePending tells the player. Initialize has to be called first, or no link is heard of, and
 * RedeemAllPending must have succeeded once before later codes start LazyClaim by themselves. Both
 * RedeemAllPending and ConsumePending call Give for the same claim; _isGiven and the grant in the
 * wallet keep it from paying twice.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Root;

namespace MAVRO.Economy.PromoCodes;

/// <summary>Exchanges codes that came with a link for gifts. During the start they wait for the home screen; later they are exchanged at once.</summary>
public class PromoCodesManager
{
    private const string RedeemCodeAttributionKey = "vantor_promo_code";

    private readonly Log _logger = new(LogChannels.Engine("PromoCodesManager", LogLevel.Error | LogLevel.Warning | LogLevel.Info));
    private readonly PromoCodeService _service = new();
    /// <summary>
    /// There is room for one code: a newer one takes the place of one not yet sent.
    /// </summary>
    private string? _pendingCode;
    /// <summary>
    /// The first is set once the codes of the start are through, the second belongs to the claim in
    /// PendingToClaim and is reset with each new one.
    /// </summary>
    private bool _isLazyClaiming, _isGiven;

    /// <summary>Something was given for it.</summary>
    public ListenerList<Action<string>> CodeRedeemed { get; } = new();

    /// <summary>The player hasn't been told yet.</summary>
    public PromoCodeRedeemResult? PendingToClaim { get; private set; }
    public bool HasPendingRedeems => !string.IsNullOrEmpty(_pendingCode);
    public bool HasPendingClaims => PendingToClaim != null;

    public void Initialize() => AppCore.Instance.UserAttribution.RegisterToAttributionReceived(OnAttributionReceived);
    public void ClearPendingClaims() => PendingToClaim = null;

    /// <summary>From now on codes are exchanged as they come.</summary>
    public async Task RedeemAllPending()
    {
        // Gives way once even with nothing to do; a code that arrives meanwhile is still caught by
        // the loop below.
        if (!HasPendingRedeems) await Task.Yield();
        while (HasPendingRedeems) // another may come before the first is answered
        {
            var code = _pendingCode!;
            // Emptied before the wait, so that a code arriving during it is seen as a new one and
            // gets its own round.
            _pendingCode = null;
            try { PendingToClaim = await Redeem(code); }
            catch
            {
                // A failed exchange puts the code back for another try, unless a newer one has
                // come in the meantime.
                _pendingCode ??= code;
                throw;
            }
            _isGiven = false;
            // The code is used up: whoever closes the game before the home screen has it all the same.
            if (AppManagers.Profiles.Current != null) Give(PendingToClaim);
        }
        // Reached only if no exchange threw. After a failure at the start, codes go on waiting for
        // the next call.
        _isLazyClaiming = true;
    }

    /// <summary>
    /// Asks and checks, but gives nothing: the rewards travel in the result until Give pays them
    /// out. A refusal by the server comes back as a result, while an exception of the service goes
    /// through to the caller.
    /// </summary>
    public async Task<PromoCodeRedeemResult> Redeem(string code)
    {
        var response = await _service.RedeemPromoCode(code);
        if (!response.IsSuccess)
        {
            _logger.Error($" Error redeeming the code. - Status Code: {(int)response.StatusCode} - Error: {response.RawResponse}");
            return PromoCodeRedeemResult.AsFailure(response.StatusCode);
        }
        if (response.Attachments == null || !RewardsManager.IsPlausible(response.Attachments, "a code")) return new(PromoCodeResultCode.BadRequest);
        // The answer can be had again, should it get lost.
        if (AppManagers.Profiles.Current?.Wallet.ReceivedGrants.Contains(GetGrant(code)) == true) return new(PromoCodeResultCode.AlreadyRedeemed);
        CodeRedeemed.Raise(code);
        return new(PromoCodeResultCode.Success, response.Attachments, code);
    }

    /// <summary>Gives and shows what there is, or says why there is nothing.</summary>
    public void ConsumePending()
    {
        if (PendingToClaim is not { } claim) return;
        // Cleared before anything is shown, so a second call finds nothing and doesn't tell the
        // player again.
        ClearPendingClaims();
        if (claim.Result != PromoCodeResultCode.Success)
        {
            Tell(GetText("promoFailed"), GetMessage(claim.Result));
            return;
        }
        // Does nothing if RedeemAllPending has paid already; it pays here when no profile was
        // loaded at that time.
        Give(claim);
        var known = claim.Attachments?.FindAll(reward => reward.IsKnown) ?? [];
        if (known.Count == 0) TellOfTheRest();
        else RewardViewSystem.ShowThen(views => views?.ShowMultipleRewardViews(known, RewardPlacement.Default), then: TellOfTheRest);

        void TellOfTheRest()
        {
            // With 3 attachments of which 2 are known, the player hears of the third here. Without
            // attachments the comparison with null is false, and nothing is said.
            if (known.Count < claim.Attachments?.Count)
                Tell(AppManagers.Localization.GetString("ui.mail.tooNewTitle"), AppManagers.Localization.GetString(RewardsManager.TooNewKey));
        }
    }

    private static void Tell(string header, string text) => SystemProvider.Instance.GetSystem<ViewConfigSystem>()?.ShowDialog(
        UIDialogWindowStateInfo.AsMessage(header, text, UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, null));

    private void Give(PromoCodeRedeemResult claim)
    {
        if (_isGiven || claim.Result != PromoCodeResultCode.Success) return;
        _isGiven = true;
        // The grant is entered before the rewards are added. If the wallet refuses it, nothing is
        // added or saved.
        if (!AppManagers.Profiles.Current.Wallet.TryReceive(GetGrant(claim.Code))) return;
        foreach (var reward in claim.Attachments ?? []) AppManagers.Rewards.AddReward(reward, RewardOrigin.Promocodes);
        // Saved after the loop, so that grant and rewards are written together.
        AppManagers.Profiles.ExecuteLocalSavePoint();
    }

    /// <summary>
    /// Spaces around the code and its case don't matter: " abc " and "ABC" both become "code ABC".
    /// Redeem and Give must build the same text, or a code received earlier wouldn't be recognised.
    /// </summary>
    private static string GetGrant(string code) => "code " + code.Trim().ToUpperInvariant();

    private static string GetMessage(PromoCodeResultCode result) => result switch
    {
        PromoCodeResultCode.AlreadyRedeemed => GetText("error_409"),
        PromoCodeResultCode.BadRequest => GetText("invalidPlatform"),
        PromoCodeResultCode.NonSupported => GetText("error_generic_alt"),
        PromoCodeResultCode.Expired => GetText("expired"),
        PromoCodeResultCode.NotFound or PromoCodeResultCode.Unknown => GetText("error_generic"),
        PromoCodeResultCode.ServerUnavailable => GetText("serverUnavailable"),
        _ => ""
    };

    private static string GetText(string field) => AppManagers.Localization.GetString("ui.promoCodes." + field);

    private void OnAttributionReceived()
    {
        var links = AppCore.Instance.UserAttribution;
        if (links.TryGetAttribution(RedeemCodeAttributionKey, out var code)) _pendingCode = code;
        links.ClearAttribution(RedeemCodeAttributionKey); // or the next link would bring it again
        // During the start the code just stays in _pendingCode until RedeemAllPending is called.
        if (_isLazyClaiming && HasPendingRedeems) _ = LazyClaim();
    }

    private async Task LazyClaim()
    {
        ThinkingOverlay.Show();
        // Nobody awaits this task, so an exception has to be caught and logged here or it would go
        // unnoticed. The overlay is taken away in either case, before a dialog opens.
        try { await RedeemAllPending(); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("A code could not be exchanged", e); }
        finally { ThinkingOverlay.Hide(); }
        ConsumePending();
    }
}
