/*
 * Fills the lower strip of a challenge card, with a method of its own for each state that has
 * something to say there. ShowStrip chooses by _state, which Refresh finds just before and for
 * which it also switches on the matching visuals. Many texts are functions: what they capture
 * stays as it was until the next refresh, while what they read inside, such as the time, is
 * current whenever they run.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.CityTour;

// What is said in each state.
public partial class CityTourEventWidget
{
    private const string HighScoreKey = "ui.run.highScore", TotalScoreKey = "ui.challenge.totalScore", ChallengeLockedKey = "ui.challenge.access_locked", MissingKey = "ui.challenge.multiplierMissing",
        ChallengeStageGatedKey = "ui.challengeCity.stage_ready", TierKey = "ui.challenge.prizeOf", OverKey = "ui.challenge.overWithPrizes", AllKey = "ui.challenge.allPrizes", NextKey = "ui.challenge.nextIn";

    [Authored] private RichTextLocalized _unlockText, _missingText;
    [Authored] private Label _unlockValueText, _ownValueText;
    [Authored] private MAVROButton _offersButton, _missionsButton, _infoButton;

    [Authored] private List<ModularRewardWidget> _rewardWidgets = [];
    [Authored] private RichTextLocalized _tierCountText, _finalRewardText, _statsTitleText;
    [Authored] private SceneObject _regularRewardsContainerRoot, _finalRewardContainerRoot;
    [Authored] private ModularRewardWidget _finalRewardWidget;
    [Authored] private Label _scoreText;
    [Authored] private ProgressBar _scoreBar;

    [Authored] private StageKites _stages;
    [Authored] private RichTextLocalized _stageGatedText;
    [Authored] private UITimeUpdater _stageGatedTime;

    /// <summary>What still waits when the line is over.</summary>
    [Authored] private List<ModularRewardWidget> _waitingRewards = [];
    [Authored] private RichTextLocalized _waitingText, _allPrizesText, _nextText;
    [Authored] private ModularRewardWidget _lastReward;

    private static LocalizationManager Texts => AppManagers.Localization;

    private void ShowStrip()
    {
        // Elite has no case, so the strip's fields keep their contents then. RefreshNeed doesn't
        // get here, because Refresh asks again until it is gone.
        switch (_state)
        {
            case EventState.Locked: ShowLocked(); break;
            case EventState.InProgress: ShowRewards(); break;
            case EventState.Gated: ShowGated(); break;
            case EventState.Ended: ShowEnded(); break;
            case EventState.Completed: ShowCompleted(); break;
        }
    }

    private void ShowLocked()
    {
        var (challenge, asked, own) = (_challengeInstance, _challengeInstance.Requirements?.GetRequiredMultiplier() ?? 0, AppManagers.ScoreMultiplier.BaseMultiplier);
        _unlockText.SetText(() => Texts.FormatString(ChallengeLockedKey, asked, ChallengeUIHelper.GetChallengeTitle(challenge)));
        // With x30 asked and x22 owned, 8 are missing; owning more than is asked gives 0 and no
        // negative number. Both values are captured, and OnScoreMultiplierUpdated brings a refresh
        // when the multiplier changes.
        _missingText.SetText(() => Texts.FormatString(MissingKey, Math.Max(0, asked - own)));
        (_unlockValueText.Text, _ownValueText.Text) = ($"x{asked}", $"x{own}");
        _offersButton.SceneObject.Active = MultiplierOffer.Find() != null;
    }

    /// <summary>The highest that waits, or the next to be reached. When all is claimed, the related challenge goes on.</summary>
    private void ShowRewards()
    {
        // The related challenge is looked up only when this one is done and claimed. If there is
        // none, this one stays in view.
        var related = _challengeInstance.IsCompleteAndClaimed() ? Manager.GetChallenge(_challengeInstance.RelatedChallenge) : null;
        var challenge = related ?? _challengeInstance;
        var tiers = challenge.GetCurrentRewards();
        // Takes the last entry of the unclaimed list: [1, 2] gives 2. An empty or missing list
        // falls back to the next locked tier. A negative index means there is no such tier either,
        // and the strip is left as it is.
        var index = challenge.GetUnclaimedExclusiveTierIndex() is [.., var unclaimed] ? unclaimed : challenge.GetLockedTierIndex();
        if (index < 0) return;
        var tier = tiers[index];
        // The large final prize needs all three: a staged challenge, its last stage, and the last
        // tier in it. Of 4 tiers, only index 3 passes.
        var isFinal = challenge.IsStagedChallenge() && challenge.IsLastStage() && index + 1 == tiers.Count;
        (_regularRewardsContainerRoot.Active, _finalRewardContainerRoot.Active) = (!isFinal, isFinal);
        // Here last is the first reward of the final tier; the frame has room for one.
        if (isFinal && tier.Rewards is [var last, ..])
        {
            var reward = AppManagers.Rewards.GetAvailableReward(last);
            _finalRewardWidget.SetData(reward);
            _finalRewardText.SetText(() => AppManagers.Rewards.GetLocalizedRewardName(reward));
        }
        else
        {
            _tierCountText.SetText(() => Texts.FormatString(TierKey, index + 1, tiers.Count));
            ChallengeUIHelper.ShowPrizes(_rewardWidgets, [tier]);
        }
        // If the score below belongs to the related challenge, its title replaces the caption, so
        // that it isn't read as the score of this card.
        _statsTitleText.SetText(() => related != null
            ? ChallengeUIHelper.GetChallengeTitle(related)
            : Texts.GetString(challenge.SuccessBehaviour == ChallengeSuccessBehaviour.Sum ? TotalScoreKey : HighScoreKey));
        _scoreText.Text = ChallengeUIHelper.GetProgressText(challenge.CurrentScore.Value, tier.RequiredScore);
        // The cast to float keeps the fraction: 250 of 1000 gives 0.25. A required score of 0
        // counts as 1, which avoids dividing by zero, and a score beyond the goal stops at a full
        // bar.
        _scoreBar.SetValueNormalized(Math.Min(1, challenge.CurrentScore.Value / (float)Math.Max(1, tier.RequiredScore)), updateImmediately: true);
        _scoreBar.UpdateVisualsImmediate();
    }

    private void ShowGated()
    {
        // Ids count from zero, so adding 1 names the stage last seen and adding 2 the one after
        // it. Last seen 0 with highest 2 gives stage 2 of 3.
        var (next, all) = (_challengeInstance.LastSeenGroupId + 2, _challengeInstance.GetHighestGroupId() + 1);
        _stages.Show(next, all);
        _stageGatedText.SetText(() => Texts.FormatString(ChallengeStageGatedKey, next, all));
        // The timer takes a moment and not a span, so the remaining time is added to the local
        // time of now. When it runs out, TimeExpired refreshes the card, and FindState may then
        // open the next stage.
        _stageGatedTime.Init(Now + _challengeInstance.GetNextGroupRemainingTime(Now), showBackground: true, textKey: null, updateTimer: true, usesLocalTime: true);
    }

    private void ShowEnded()
    {
        // Fetched once, so that the pictures and the number in the text agree.
        var waiting = AppManagers.Challenges.GetUnclaimedTiers(_challengeInstance);
        ChallengeUIHelper.ShowPrizes(_waitingRewards, waiting);
        _waitingText.SetText(() => Texts.FormatPlural(OverKey, waiting.Count, waiting.Count));
    }

    private void ShowCompleted()
    {
        var challenge = _challengeInstance;
        // Hands over the last tier as a list of one. The range needs at least one tier and would
        // throw on an empty list.
        ChallengeUIHelper.ShowPrizes([_lastReward], challenge.RewardTiers[^1..]);
        _allPrizesText.SetText(() => Texts.FormatString(AllKey, challenge.RewardTiers.Count));
        _nextText.SceneObject.Active = challenge.Default; // the others take turns
        // The time is read inside the function, so each UpdateText from UpdateTimes shows what is
        // left at that moment.
        if (challenge.Default) _nextText.SetText(() => Texts.FormatString(NextKey, TimeFormatter.FormatTimeShowNumbers(challenge.EndDate - Now, 2).TrimEnd()));
    }
}
