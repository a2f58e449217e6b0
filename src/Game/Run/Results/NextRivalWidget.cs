using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Run.Milestones;
using MAVRO.Screens.Rankings;

namespace MAVRO.Run.Results;

/// <summary>After a run: who would have been passed next, and how little was missing.</summary>
public sealed class NextRivalWidget : Component
{
    private const string TextId = "description";

    [Authored] private SceneObject _visuals;
    [Authored] private ProfileImageLoaderWidget _face;
    [Authored] private RichTextLocalized _text;

    public void Refresh()
    {
        var (score, rivals) = (AppManagers.CoreRunner.RunSessionData.EndGamePoints.Current.Value, new List<Milestone>());
        AppManagers.TopRun.GetRunMilestone(rivals, score);
        AppManagers.Leaderboards.GetRunMilestones(rivals, score);
        var next = rivals.MinBy(rival => rival.Target);
        _visuals.Active = next != null;
        if (next == null) return;
        _face.SetData(next.Player!);
        _text.SetText(() => AppManagers.Localization.FormatPlural(
            LocalizationHelper.GetReviveCommunicationKey(TextId), (int)Math.Min(next.Target - score, 1_000_000), (next.Target - score).ToFormattedNumber(), Markup.Escape(LocalizationHelper.GetMetaPlayerName(next.Player!))));
    }
}
