using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.RoofRace;

/// <summary>A week is over: how it went, and the way to its medal.</summary>
public sealed class TopRunRewardButton : Component
{
    private const string TitleKey = "ui.toprun.overTitle", WordsKey = "ui.toprun.overText";

    [Authored] private MAVROButton _getResultButton;

    /// <summary>Off where the medal must lead back to this screen.</summary>
    [Authored] private bool _closeCurrent = true;
    [Authored] private Image? _medal;
    [Authored] private RichTextLocalized? _title, _words;

    /// <summary>Takes what the week has brought, and shows it. If that fails, nothing happens, and it can be tried again.</summary>
    public static async Task Collect(bool closeCurrent)
    {
        TopRunResult? result = null;
        ThinkingOverlay.Show();
        try { result = await AppManagers.TopRun.CollectTopRunReward(); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("The reward of the race could not be taken", e); }
        finally { ThinkingOverlay.Hide(); }
        if (result == null || UIManager.Instance?.NavigationManager is not { } navigation) return;
        if (closeCurrent) navigation.GoBack();
        navigation.QueueNavigation(ViewConfigIds.UiGetResultView, new GetResultStateInfo { Result = result });
    }

    public void Show(TopRunGroup group, TopRunBracketVisuals visuals)
    {
        var bracket = group.Me?.CurrentBracket;
        var medal = visuals.FindBracketConfig(bracket)?.MedalSprite;
        _medal.OrNull()?.Sprite = medal;
        _medal.OrNull()?.SceneObject.Active = medal != null;
        _title.OrNull()?.SetText(() => AppManagers.Localization.FormatString(TitleKey, group.week));
        _words.OrNull()?.SetText(() =>
            AppManagers.Localization.FormatString(WordsKey, group.MyRank, AppManagers.Localization.GetString(AppManagers.TopRun.GetBracketName(bracket))));
    }

    protected override void OnStarted() => _getResultButton.OnClick.Add(() => Collect(_closeCurrent).LetGo());
}
