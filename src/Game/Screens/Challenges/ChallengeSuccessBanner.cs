/*
 * Shows a tip on how to win the challenge, with a variant for challenges that need hoverboards.
 * SetData is the way in for both. The variant also looks into the wallet there, starts a delayed
 * tooltip if no board is left, and has a button that opens the offer for more.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Challenges;

/// <summary>At the Run button: how the challenge is won.</summary>
public class ChallengeSuccessBanner : Component
{
    [Authored] private RichTextLocalized _tipText;

    /// <summary>
    /// Data may be null, in which case GetString is asked with a null key.
    /// </summary>
    public virtual void SetData(ChallengeUIData? data) => _tipText.SetText(() => AppManagers.Localization.GetString(data?.TapToPlayTipKey));
}

/// <summary>Where only a board earns points, it leads to more of them, and warns whoever has none.</summary>
public sealed class HoverboardChallengeSuccessBanner : ChallengeSuccessBanner
{
    [Authored] private MAVROButton? _buyHoverboardButton;
    [Authored] private Transform _noBoardsTooltipAnchor;
    [Authored] private string _tooltipLocalizationKey = "";
    [Authored] private float _tooltipDisplayDelay = 0.5f;

    public override void SetData(ChallengeUIData? data)
    {
        base.SetData(data);
        // The wallet is looked at only here, on each SetData, so calling it again without boards
        // starts another warning.
        if (AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Hoverboards) < 1) Run(WarnLater());
    }

    protected override void OnCreated() => _buyHoverboardButton.OrNull()?.OnClick.Add(OfferBoards);

    private static void OfferBoards() =>
        SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()?.Show(CurrencyType.Hoverboards, 1, null, showRewardScreen: true);

    private IEnumerator<Wait> WarnLater()
    {
        // Lets the banner stand for a moment, half a second unless authored otherwise, before the
        // tooltip comes up.
        yield return Wait.Seconds(_tooltipDisplayDelay);
        // Passed as a function, so the text is looked up when the tooltip asks for it.
        var text = new TooltipLocalesFunc(() => AppManagers.Localization.GetString(_tooltipLocalizationKey));
        var data = GenericTooltip.CreateData(text, TooltipArrowAnchor.BottomRight);
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, _noBoardsTooltipAnchor, Transform, data);
    }
}
