/*
 * Fills a popover with one widget per reward, a title and a sentence on how to enter the bracket.
 * OnInitialize spawns the widgets and sets both texts as functions that read TooltipData when they
 * are called. OnDisabled gives the widgets back to the spawner, so the next showing starts with an
 * empty list.
 */
using MAVRO.App;
using MAVRO.Base.Geometry;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Common;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.RoofRace;

public sealed class TopRunRewardsTooltipData : TooltipData
{
    public RewardItemData[] Rewards { get; set; } = [];
    public string BracketNameKey { get; set; } = "";

    /// <summary>The score that one needs. 0: none.</summary>
    public long ThreshHold { get; set; }

    /// <summary>How many get in. 0: all.</summary>
    public int MaxUsers { get; set; }
}

/// <summary>Tells what the players of a bracket win, and who gets there.</summary>
public sealed class TopRunBracketRewardTooltip : SimpleTooltip<TopRunRewardsTooltipData>
{
    private const string RewardPopoverHeaderAllCaps = "ui.toprun.rewardPopoverHeaderAllCaps", RewardPopoverScorePointsKey = "ui.toprun.rewardPopoverScorePoints",
        RewardPopoverMaxUsersKeyAttributionSdk = "ui.toprun.rewardPopoverPlayersAttributionSdk", RewardPopoverMaxUsersKeyPlural = "ui.toprun.rewardPopoverPlayersPlural";

    [Authored] private RichTextLocalized _titleLocalized, _descriptionLocalized;
    [Authored] private Color _descriptionPointsColor = Color.White, _descriptionMaxUsersColor = Color.White;
    [Authored] private ModularRewardWidget _rewardWidgetTemplate;
    [Authored] private UIElementSpawner _spawner;

    /// <summary>
    /// Holds what OnInitialize has spawned, so that OnDisabled knows what to give back.
    /// </summary>
    private readonly List<ModularRewardWidget> _rewardInfoWidgets = [];

    private string BracketName => AppManagers.Localization.GetString(TooltipData!.BracketNameKey);

    protected override void OnInitialize(TopRunRewardsTooltipData data)
    {
        foreach (var reward in data.Rewards)
        {
            var widget = _spawner.Spawn(_rewardWidgetTemplate);
            widget.SetData(reward);
            _rewardInfoWidgets.Add(widget);
        }
        // Upper case follows the culture of the game's language, not that of the device: in
        // Turkish, "i" becomes "İ".
        _titleLocalized.SetText(() => AppManagers.Localization.FormatString(RewardPopoverHeaderAllCaps, BracketName.ToUpper(AppManagers.Localization.CurrentCulture)));
        _descriptionLocalized.SetText(() => $"{TellPoints()} {TellPlayers()}");
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        foreach (var widget in _rewardInfoWidgets) _spawner.Despawn(widget.Transform);
        // Without this, the next OnDisabled would despawn the same widgets a second time.
        _rewardInfoWidgets.Clear();
    }

    private string TellPoints()
    {
        // A threshold of 0 or less adds no words, so the description starts with the blank that
        // joins the two halves.
        if (TooltipData!.ThreshHold <= 0) return "";
        return AppManagers.Localization.FormatString(RewardPopoverScorePointsKey, UIHelper.ColorText(TooltipData.ThreshHold.ToFormattedNumber(), _descriptionPointsColor));
    }

    private string TellPlayers()
    {
        var most = TooltipData!.MaxUsers;
        if (most < 1) return "";
        // A limit of 1 takes the first key's counterpart without a plural, 2 and above the plural
        // one. Both patterns get colour, number and bracket name in this order; the points above
        // are coloured here in code instead.
        var key = most > 1 ? RewardPopoverMaxUsersKeyPlural : RewardPopoverMaxUsersKeyAttributionSdk;
        return AppManagers.Localization.FormatString(key, ColorHelper.ConvertToHTMLColor(_descriptionMaxUsersColor), most, BracketName);
    }
}
