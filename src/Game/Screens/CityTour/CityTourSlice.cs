/*
 * Lays out the city tour as one scrolling column: a heading for each category shown, a card for
 * each of its challenges, and the sign for the next line at the end. PrepareShow sets the
 * listeners, then calls Refresh to build the rows and ComeIn to animate them. Refresh destroys and
 * rebuilds every row, so no reference to one outlasts it. A card asked for by the navigation is
 * noted in _widgetToOpen while building and opened in ViewFullyShown. UpdateSlice renews the
 * times, and PrepareHide stores the scroll position that Refresh reads.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI.Layout;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.CityTour;

/// <summary>Opens the tour with one challenge in front.</summary>
public sealed class CityTourStateInfo(string? autoSelectChallengeId) : StateInfo
{
    /// <summary>Once: who comes back wants to see the others.</summary>
    public string? AutoSelectChallengeId { get; set; } = autoSelectChallengeId;
}

/// <summary>All lines that can be run, section by section, as postcards on the sky.</summary>
public sealed class CityTourSlice : Slice
{
    private const string NextLineKey = "ui.cityTour.next";
    private const int SecondsToStoreScroll = 60;
    private const float BetweenCards = 0.04f, CardTime = 0.3f, SmallCard = 0.86f;

    /// <summary>In seconds. The page may stay open for hours, or for a night.</summary>
    private const float BetweenLooks = 5;

    [Authored] private CityTourEventWidget _widgetTemplate;
    [Authored] private CityTourHeaderWidget _headerTemplate;
    [Authored] private CityTourSectionWidget _sectionTemplate;
    [Authored] private CityTourNoSeasonSectionWidget _outOfSeasonTemplate;
    [Authored] private SceneObject _scrollContent;
    [Authored] private ScrollListSnapping _scrollList;

    /// <summary>Where the next line will stand.</summary>
    [Authored] private SceneObject _nextLine;
    [Authored] private RichTextLocalized _nextLineText;
    [Authored] private ImageLoader _nextLineIcon;

    [Authored] private MAVROButton _infoButton;

    private readonly List<SceneObject> _rows = [];
    private CityTourEventWidget? _widgetToOpen;
    private float _sinceLook;

    private static ChallengeModel Model => AppManagers.Profiles.Current.Challenge;

    public static CityTourStateInfo BuildStateInfoToChallenge(string? challenge) => new(challenge);

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, Refresh);
        ListenWhileShown(AppManagers.Profiles.OnProfileMerged, _ => Refresh());
        ListenWhileShown(AppManagers.Challenges.OnClearChallenge, _ => Refresh());
        ListenWhileShown(_infoButton.OnClick, ShowInfo);
        Refresh();
        ComeIn();
    }

    public override void ViewFullyShown()
    {
        base.ViewFullyShown();
        _widgetToOpen.OrNull()?.Open();
        _widgetToOpen = null;
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        // Unscaled time keeps the countdowns going even when the game clock is slowed or stopped.
        _sinceLook += Stage.Current.Clock.UnscaledDelta;
        if (_sinceLook < BetweenLooks) return;
        _sinceLook = 0;
        _nextLineText.UpdateText();
        // Headings are rows too, but have no event widget and are passed over.
        foreach (var row in _rows) row.Get<CityTourEventWidget>()?.UpdateTimes();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        (Model.CityTourLastScrollPos, Model.CityTourLastScrollTime) = (_scrollList.GetNormalizedPos(), AppCore.Time.ClientTime);
    }

    /// <summary>What a line is, by the example of one that takes a ticket. Whoever has none yet hears of the everyday one.</summary>
    private static void ShowInfo()
    {
        var manager = AppManagers.Challenges;
        var line = manager.GetActiveMainChallenges().Find(line => line.ParticipationCost is { IsFreeAccess: false })
            ?? manager.GetChallenge(ChallengeManager.DailyChallengeId);
        // With neither a line that takes a ticket nor the daily one, the button does nothing.
        if (line == null) return;
        var info = ChallengeStateInfo.From(line, manager.GetChallenge(line.RelatedChallenge), accessEnabled: false);
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiChallengeInfoPopupView, info);
    }

    private void Refresh()
    {
        // The old rows go first, since Refresh also runs on events while the page is open and
        // would otherwise double them. Rows built that way appear at full size, because ComeIn
        // belongs to PrepareShow.
        foreach (var row in _rows) row.Destroy();
        _rows.Clear();
        var isSeasonOver = AppManagers.SeasonHunt.CurrentSeasonHunt is null or { IsExpired: true };
        foreach (var category in GameDataManager.Instance.Challenges?.ChallengeUiCategories ?? [])
        {
            // Ids for which the manager has no challenge yield null, and OfType drops those. The
            // count below is therefore that of challenges that exist.
            var challenges = category.ChallengeIds.Select(AppManagers.Challenges.GetChallenge).OfType<ChallengeInstanceData>().ToList();
            // Two separate reasons to leave a category out: it is empty and not meant to show
            // empty, or it needs a season and none is running.
            if (challenges.Count == 0 && !category.ShowEmpty || isSeasonOver && category.RequiresActiveSeason) continue;
            // A type without a template throws and breaks off the refresh, so a new category type
            // needs an entry here.
            Add<CityTourCategoryWidget>(category.Type switch
            {
                ChallengeUiCategoryType.SectionHeader => _sectionTemplate,
                ChallengeUiCategoryType.SeasonHeader => _headerTemplate,
                var type => throw new ArgumentOutOfRangeException(nameof(type), type, null)
            }).Initialize(category, challenges.Count == 0);
            challenges.ForEach(Add);
        }
        if (isSeasonOver) Add(_outOfSeasonTemplate);
        ShowNextLine();
        // The layout must be settled before the scroll position is set, because a normalized
        // position only has meaning against the height of the new rows.
        LayoutPass.RunNow(SceneObject);
        // A stored position holds for less than 60 seconds: after 59 the player is back at the old
        // place, after 60 the list is set to 1. A stored value of -1 or below isn't used either.
        var isRecent = (AppCore.Time.ClientTime - Model.CityTourLastScrollTime).TotalSeconds < SecondsToStoreScroll;
        _scrollList.SetScrollPos(Model.CityTourLastScrollPos > -1 && isRecent ? Model.CityTourLastScrollPos : 1);
    }

    private void ShowNextLine()
    {
        var line = AppManagers.Challenges.GetNextLine(out var start);
        _nextLine.Active = line != null;
        // Rows are copied into the same content, so the sign is sent to the last place on each
        // refresh: index 7 of 8 children.
        _nextLine.SetSiblingIndex(_scrollContent.Children.Count - 1);
        if (line == null) return;
        _nextLineIcon.Request(line.UI?.Icon);
        // The start is captured, but the time left is worked out on each update, which UpdateSlice
        // asks for.
        _nextLineText.SetText(() => AppManagers.Localization.FormatString(NextLineKey, TimeFormatter.FormatTimeShowNumbers(start - AppCore.Time.ClientLocalTime, 2).TrimEnd()));
    }

    private void Add(ChallengeInstanceData challenge)
    {
        var widget = Add(_widgetTemplate);
        widget.Initialize(challenge);
        // Without a tour state, or with another id in it, the card is simply added. On a match the
        // id is cleared in the state itself, so that neither a later refresh nor a return to the
        // page opens the challenge again.
        if (!NavigationContext!.TryGet<CityTourStateInfo>(out var info) || info.AutoSelectChallengeId != challenge.ChallengeID) return;
        (_widgetToOpen, info.AutoSelectChallengeId) = (widget, null);
    }

    /// <summary>
    /// Rows of every kind are made here and entered in _rows. One copied in any other way would
    /// outlive the next Refresh.
    /// </summary>
    private T Add<T>(T template) where T : Component
    {
        var row = template.Copy(_scrollContent);
        _rows.Add(row.SceneObject);
        return row;
    }

    /// <summary>The cards, one after the other.</summary>
    private void ComeIn()
    {
        // Headings and cards alike start small and grow in turn: the row at index 5 begins after
        // 0.2 seconds and is done at 0.5. The rows must exist already, so Refresh comes first.
        for (var i = 0; i < _rows.Count; i++)
        {
            _rows[i].Transform.LocalScale = new(SmallCard);
            _rows[i].Transform.ScaleTo(1, CardTime).After(i * BetweenCards).With(Ease.OutBack).Unscaled();
        }
    }
}
