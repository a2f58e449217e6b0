/*
 * Carries a tooltip's rewards and its text, which is translated on request and empty without a
 * locale.
 */
using MAVRO.Economy.Rewards;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Rewards;

public sealed class CoinMeterRewardTooltipData : TooltipData
{
    public ITooltipLocale? LocalizedText { get; set; }
    public List<RewardWithFallback>? Rewards { get; set; }

    public string GetLocalizedText() => LocalizedText?.GetTranslatedText() ?? "";
}
