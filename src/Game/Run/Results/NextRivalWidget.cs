/*
 * Shows one player with a face and a sentence: either the player's own new rank, if this run
 * gained places in the top run, or the rival with the lowest target among those collected from the
 * top run and the leaderboards. Refresh decides between them and hides the visuals if there is
 * neither.
 */
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;
using MAVRO.Screens.Rankings;

namespace MAVRO.Run.Results;

/// <summary>After a run: how far it has carried the player up in the race of the week. Or who would have been passed next, and how little was missing.</summary>
public sealed class NextRivalWidget : Component
{
    private const string TextId = "description", ClimbedKey = "ui.endRun.climbed";

    [Authored] private SceneObject _visuals;
    [Authored] private ProfileImageLoaderWidget _face;
    [Authored] private RichTextLocalized _text;

    public void Refresh()
    {
        var (score, rivals) = (AppManagers.CoreRunner.RunSessionData.EndGamePoints.Current.Value, new List<Milestone>());
        var mode = AppManagers.Scenes.GetInfo<GameModeInfo>();
        if (mode is { TopRunEnabled: true } && AppManagers.TopRun is { PlacesClimbed: > 0, ActiveTopRun: { Me: { } me, MyRank: var rank } })
        {
            Show(me, () => AppManagers.Localization.FormatString(ClimbedKey, rank));
            return;
        }
        // Both sources add to the same list, so the nearest rival wins wherever it comes from. A
        // mode with neither leaves the list empty, and next becomes null.
        if (mode is { TopRunEnabled: true }) AppManagers.TopRun.GetRunMilestone(rivals, score);
        if (mode is { LeaderboardsEnabled: true }) AppManagers.Leaderboards.GetRunMilestones(rivals, score);
        var next = rivals.MinBy(rival => rival.Target);
        _visuals.Active = next != null;
        if (next == null) return;
        // For targets of 1,200 and 1,500 and a score of 1,000, the first is chosen and 200 are
        // missing. Only the count that selects the plural form is capped at a million: the printed
        // number is not.
        var (rival, missing) = (next.Player!, next.Target - score);
        Show(rival, () => AppManagers.Localization.FormatPlural(
            LocalizationHelper.GetReviveCommunicationKey(TextId), (int)Math.Min(missing, 1_000_000),
            missing.ToFormattedNumber(), Markup.Escape(LocalizationHelper.GetMetaPlayerName(rival))));
    }

    private void Show(MetaPlayer who, Func<string> text)
    {
        _visuals.Active = true;
        _face.SetData(who);
        _text.SetText(text);
    }
}
