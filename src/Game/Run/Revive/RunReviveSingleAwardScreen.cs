/*
 * Offers the revive with at most one reward, so the first advert watched to its end revives at
 * once, and a tap outside gives the run up. The base class drives it; an ActiveSingleReviveBonus
 * supplies the name and icon to show and the bonus named in the report.
 */
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Engine.UI;
using MAVRO.Events;

namespace MAVRO.Run.Revive;

/// <summary>One advert, one reward with the revive.</summary>
public class RunReviveSingleAwardScreen : RunReviveScreen
{
    [Authored] private SceneObject? _bonusRoot;

    /// <summary>Of the advert's button in the row: the other one gets it all.</summary>
    [Authored] private SceneObject? _advertPlace;
    [Authored] private Image? _bonusIcon;
    [Authored] private IconCollection? _icons;
    [Authored] private RichTextLocalized? _bonusName;

    protected override bool ShouldRaiseAdEvents => true;
    protected override ReviveChoiceType GetBonusAdType() => ReviveChoiceType.Ad_With_Bonus;

    public override void PrepareShow()
    {
        // Has to come before the base call, which starts the routine that shows the bonus again in
        // OnBonusAnimationPlay. With no bonus it stays hidden.
        _bonusRoot.OrNull()?.Active = false;
        base.PrepareShow();
    }

    protected override void SetupBonusInformation()
    {
        if (ActiveBonus is not ActiveSingleReviveBonus { BonusData: { } reward }) return;
        // Without a matching icon the sprite stays as it was.
        if (_bonusIcon.IsAlive() && _icons?.GetIcon(reward.ID ?? "") is { } icon) _bonusIcon.Sprite = icon;
        _bonusName.OrNull()?.SetText(() => GetBonusName(reward));
    }

    protected virtual string GetBonusName(Economy.Rewards.RewardItemData reward) => LocalizationHelper.GetReviveBonusName(reward);
    protected override void SetNoActiveAds() => _advertPlace.OrNull()?.Active = false;
    protected override void OnBonusAnimationPlay() => _bonusRoot.OrNull()?.Active = true;
    protected override void OnAdWatchedSuccess() => BeginRevive();
    protected override void OnUserClickOutside() => Dismiss();

    protected override void NotifyAnalytics(ReviveChoiceInfo choice)
    {
        var bonus = (ActiveBonus as ActiveSingleReviveBonus)?.ReviveBonus ?? "";
        // A bonus gives a list of one, none gives an empty list. The number is 1 in both cases.
        choice = choice with { ChoiceNumber = 1, BonusReviveId = bonus, AllBonusItems = bonus.Length > 0 ? [bonus] : [] };
        EventProvider.ReviveChoiceMade.DispatchEvent(new(choice, choice.Revived));
    }
}
