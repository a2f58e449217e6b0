/*
 * Fills the head of one bracket's section: its name, the places that win it, its rewards and the
 * data for the info button. TopRunPanel spawns it and calls SetData, then puts the player rows
 * under PlayerScoreRoot, made from PlayerScoreTemplate unless the player's own row has a template
 * of its own.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.RoofRace;

/// <summary>A medal, who gets it and what comes with it. Below it stand those who hold it now.</summary>
public sealed class TopRunBracketWidget : Component
{
    private const string FirstKey = "ui.toprun.bracketFirst", PlayersKey = "ui.toprun.bracketPlayers";

    [Authored] private RichTextLocalized _bracketNameLabel;

    /// <summary>The last place that wins it.</summary>
    [Authored] private RichTextLocalized? _placesLabel;
    [Authored] private ModularRewardWidget[] _rewardWidgets = [];
    [Authored] private TopRunScoreWidget _playerScoreTemplate;
    [Authored] private Rect _playerScoreRoot;
    [Authored] private TopRunBracketInfoButtonController _infoButtonController;

    private string _bracketNameKey = "";

    public TopRunScoreWidget PlayerScoreTemplate => _playerScoreTemplate;
    public Rect PlayerScoreRoot => _playerScoreRoot;

    public void SetData(string bracket, TopRunGroup group, Transform tooltipContainer)
    {
        _bracketNameKey = AppManagers.TopRun.GetBracketName(bracket);
        _bracketNameLabel.SetText(() => AppManagers.Localization.GetString(_bracketNameKey));
        var places = group.GetPlacesDownTo(bracket);
        // The label is optional, and it is hidden when the group gives no place count for this
        // bracket.
        _placesLabel.OrNull()?.SceneObject.Active = places > 0;
        _placesLabel.OrNull()?.SetText(() => places == 1 ? AppManagers.Localization.GetString(FirstKey) : AppManagers.Localization.FormatString(PlayersKey, places));
        if (!group.TryGetBracketRewards(bracket, out var rewards))
        {
            AppLegacyLoggers.Instance.UI.Error("Bracket " + bracket + " does not exist on this tournament");
            return;
        }
        for (var i = 0; i < _rewardWidgets.Length; i++)
        {
            // With 4 widgets and 2 rewards, the indices run -2, -1, 0, 1: the first two widgets
            // are hidden, the last two show rewards 0 and 1.
            var reward = i + rewards.Length - _rewardWidgets.Length; // they stand at the right end
            _rewardWidgets[i].SceneObject.Active = reward >= 0;
            if (reward >= 0) _rewardWidgets[i].SetData(rewards[reward]);
        }
        // The tooltip's limit is the place count if there is one, else the group's own maximum for
        // the bracket. It gets the whole reward array, however many widgets stand here.
        _infoButtonController.SetData(_bracketNameKey, group.GetCurrentBracketEntryCondition(bracket), places > 0 ? places : group.GetCurrentBracketMaxUsers(bracket), rewards, tooltipContainer);
    }
}
