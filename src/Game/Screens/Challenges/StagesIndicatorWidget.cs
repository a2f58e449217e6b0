/*
 * Shows what waits at the end of a staged challenge: a picture and a sentence that either counts
 * the stages or says that the prize is owned. Initialize stores the challenge and switches the
 * whole object off if there is just one stage; otherwise it goes on to UpdateVisuals, which
 * fetches the final reward and fills picture and label. UpdateVisuals reads the stored challenge,
 * so Initialize has to come first.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Challenges;

/// <summary>How many stages lead to the last prize of a line, or that it is yours.</summary>
public sealed class StagesIndicatorWidget : Component
{
    private const string CompleteStagesKey = "ui.challengeCity.stages_reward", OwnedKey = "ui.challengeCity.owned_reward";

    [Authored] private RichTextLocalized _label;
    [Authored] private ImageLoader _imageLoader, _characterImageLoader;
    [Authored] private SceneObject _imageRoot, _characterImageRoot;

    private ChallengeInstanceData _challengeInstance = null!;
    private bool _showImage;

    public void Initialize(ChallengeInstanceData challenge, bool showImage)
    {
        (_challengeInstance, _showImage) = (challenge, showImage);
        // Group ids count from zero: a highest id of 0 is a single stage and hides the indicator,
        // while 2 is told as 3 stages.
        SceneObject.Active = challenge.GetHighestGroupId() > 0;
        if (SceneObject.Active) UpdateVisuals();
    }

    public void UpdateVisuals()
    {
        var reward = AppManagers.Challenges.GetFinalStageReward(_challengeInstance, out var wasAvailable);
        // Characters and boards take the large frame, and so does a reward for which wasAvailable
        // came back false.
        ShowImage(reward, isLarge: reward is { IsCharacter: true } or { IsBoard: true } || !wasAvailable);
        _label.SetText(() =>
        {
            var name = reward == null ? "" : AppManagers.Rewards.GetLocalizedRewardName(reward);
            return _challengeInstance.IsCompleteAndClaimed()
                ? AppManagers.Localization.FormatString(OwnedKey, name)
                : AppManagers.Localization.FormatString(CompleteStagesKey, _challengeInstance.GetHighestGroupId() + 1, name);
        });
    }

    /// <summary>The line's own picture, or the prize itself.</summary>
    private void ShowImage(RewardItemData? reward, bool isLarge)
    {
        var isShown = _showImage && reward != null;
        (_imageRoot.Active, _characterImageRoot.Active) = (isShown && !isLarge, isShown && isLarge);
        if (!isShown) return;
        var loader = isLarge ? _characterImageLoader : _imageLoader;
        // A picture set for the challenge wins over that of the reward. If neither is found, the
        // loader is left as it is. The reward can't be null here, since isShown asks for one.
        if (AppManagers.Challenges.GetChallengeUIData(_challengeInstance.ChallengeID)?.StagesImage is { Length: > 0 } own) loader.Request(own);
        else if (ModularRewardWidget.FindPicture(reward!) is { } picture) loader.ShowLoaded(picture);
    }
}
