/*
 * Shows the current race as a recycled list of player rows within bracket sections, or an overlay
 * when there is no group to show. OnEnabled, OnUpdate and the reconnect handler fetch through
 * TryRefreshTopRun; the manager's status comes back through HandleStatus, which hides the list
 * during a refresh and calls UpdateWhenEnabled once it is ready. ShowTopRun builds the sections
 * before the list asks for rows, since a row needs its section as parent. It leaves scrolling and
 * freezing to OnUpdate, by way of _hasPendingOpenSequence.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.Screens.Accounts;
using MAVRO.UI.Common;
using MAVRO.UI.Tabs;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.RoofRace;

/// <summary>The race of this week: a section for each bracket, and in it those who hold it now. The player's own row stays in sight.</summary>
public sealed class TopRunPanel : TabbedPanel, IRecycleScrollingProvider
{
    private const string TipTitleKey = "ui.toprun.tipHeader", TipKey = "ui.toprun.tipContent", YouKey = "ui.common.you",
        MedalTitleKey = "ui.toprun.lastWeeksMedal", MedalKey = "ui.toprun.lastWeeksMedalDescription", MyMultiplierKey = "ui.toprun.scoreMultiplierPopoverHeaderMe",
        MultiplierTitleKey = "ui.toprun.scoreMultiplierPopoverHeader", MultiplierKey = "ui.toprun.scoreMultiplierPopoverDescription";

    [Authored] private TopRunHeader _topRunHeader;

    /// <summary>All that shows a group, and what stands there without one.</summary>
    [Authored] private SceneObject _topRunWidgets, _topRunInternetConnectionInfoGroup;
    [Authored] private SceneObject _topRunInternetConnectingOverlay, _topRunInternetDisconnectedOverlay;
    [Authored] private SceneObject _weekFinishedGroup;
    [Authored] private TopRunRewardButton _weekFinishedCard;
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private TopRunBracketVisuals _bracketVisuals;
    [Authored] private Transform _infoTooltipAnchor, _tooltipContainer;

    /// <summary>For the player's own row. None: it looks like all others.</summary>
    [Authored] private TopRunScoreWidget? _meScoreWidget;
    [Authored] private UIElementSpawner _uiElementSpawner;

    /// <summary>The own row sticks to the lower rim of the list, or to the upper one, while the real one lies beyond it.</summary>
    [Authored] private Rect _frozenMeWidgetRoot, _frozenMeWidgetRootAbove;

    /// <inheritdoc cref="_frozenMeWidgetRoot"/>
    [Authored] private ScrollListFrozenElement _scrollListFrozenElement, _scrollListFrozenElementAbove;
    [Authored] private ScrollListSnapping _scrollListSnapping;
    [Authored] private SceneObject _listLayout;

    /// <summary>To connect, with something for it and without.</summary>
    [Authored] private ConnectFacebookWidget? _facebookWidget, _facebookWidgetNoReward;

    /// <summary>
    /// Sections by bracket id. A bracket without a template has no entry here, so FindSection gives
    /// null for its players.
    /// </summary>
    private readonly Dictionary<string, TopRunBracketWidget> _brackets = [];
    /// <summary>
    /// Index 0 is the copy at the lower rim, 1 the one at the upper rim.
    /// </summary>
    private readonly TopRunScoreWidget?[] _frozenMeScoreWidgets = new TopRunScoreWidget?[2];
    /// <summary>
    /// Made once in the constructor, so that building a row while scrolling creates no new
    /// delegates.
    /// </summary>
    private readonly Action<TournamentMetaPlayer, Transform> _medalClicked, _multiplierClicked;
    private bool _updateDataOnEnable = true, _didAutoScroll, _hasPendingOpenSequence, _isRefreshingTopRun, _isOver;
    /// <summary>
    /// Index into Group.players, and also into the slots of the list; -1 when the player is not in
    /// the group.
    /// </summary>
    private int _mePlayerIndex = -1;

    public TopRunPanel() => (_medalClicked, _multiplierClicked) = (HandleMedalClicked, HandleMultiplierClicked);

    private static TopRunManager Manager => AppManagers.TopRun;
    /// <summary>
    /// Only to be used once ActiveTopRun is known to be there: the null check is silenced, not
    /// made.
    /// </summary>
    private static TopRunGroup Group => Manager.ActiveTopRun!;

    /// <summary>Now, or when the page is opened.</summary>
    public void UpdateWhenEnabled()
    {
        if (SceneObject.ActiveInHierarchy) UpdateTopRun();
        else _updateDataOnEnable = true;
    }

    public void RefreshFacebookWidget()
    {
        var widget = ConnectFacebookWidget.RefreshOneOf(_facebookWidget, _facebookWidgetNoReward);
        // Overrules what RefreshOneOf has just chosen, so it has to come after it.
        if (AppManagers.Profiles.Current.TopRun.HasUnclaimedReward) widget?.SceneObject.Active = false;
    }

    [Authored]
    public void HandleTopRunInternetReconnect()
    {
        if (!AppCore.Network.IsAvailable) return;
        _topRunInternetDisconnectedOverlay.Active = false;
        TryRefreshTopRun(forceUpdate: false).LetGo();
    }

    public void ShowTopRunInfoTooltip() => ShowTooltip(_infoTooltipAnchor, new TooltipLocalesRaw(TipTitleKey), new TooltipLocalesRaw(TipKey), TooltipArrowAnchor.TopLeft);

    public int GetNumberOfChildren(UIRecycleScrolling list) => Group.players.Count;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => FindSection(Group.players[index])?.PlayerScoreRoot;
    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) => GetTemplate(Group.players[index]);
    public void BuildElement(UIRecycleScrollingElement element, int index) => Build((TopRunScoreWidget)element, index);

    /// <summary>All is there: the list moves to the player's row.</summary>
    public override void ViewFullyShown()
    {
        // The list moves by itself only once; after that the player's own scrolling is left alone.
        if (_didAutoScroll) return;
        // With the finished week in sight the scroll is done at once, otherwise OnUpdate does it
        // as soon as a group is there and no refresh runs.
        if (_weekFinishedGroup.ActiveInHierarchy) AutoScrollToMe();
        else _hasPendingOpenSequence = true;
    }

    protected override void OnCreated() => Listen(Manager.OnTopRunStatusChanged, HandleStatus);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshFacebookWidget();
        // The order matters: a refresh under way comes before a new fetch, and a fetch before
        // drawing the data at hand. If none of these applies, the rows still stand and only get
        // refreshed.
        if (Manager.Status == TopRunStatus.Refreshing) ShowRefreshing();
        else if (Manager.ShouldUpdateTopRun()) TryRefreshTopRun(forceUpdate: false).LetGo();
        else if (_updateDataOnEnable) UpdateTopRun();
        else if (_topRunWidgets.Active)
        {
            _recycleScrolling.RefreshElements();
            foreach (var row in _frozenMeScoreWidgets) row.OrNull()?.RefreshWidget();
        }
    }

    protected override void OnUpdate()
    {
        // The pattern binds tighter than the inequality: this compares the flag with "there is a
        // group and it has expired". Only the change is acted on, so an expired week starts one
        // fetch here and not one in each frame. A group that still runs turns the flag back.
        if (_isOver != Manager.ActiveTopRun is { HasExpired: true })
        {
            _isOver = !_isOver;
            if (_isOver) TryRefreshTopRun(forceUpdate: false).LetGo(); // in sight of the player
        }
        // The flag stays set while a refresh runs or no group is there, so the sequence is put
        // off, not lost.
        if (!_hasPendingOpenSequence || _isRefreshingTopRun || Manager.ActiveTopRun == null) return;
        _hasPendingOpenSequence = false;
        DoOpenSequence();
    }

    private void HandleMultiplierClicked(TournamentMetaPlayer player, Transform anchor) =>
        ShowTooltip(anchor, new TooltipLocalesRaw(player.IsMe ? MyMultiplierKey : MultiplierTitleKey), new TooltipLocalesRaw(MultiplierKey), TooltipArrowAnchor.TopCenter);

    private void HandleMedalClicked(TournamentMetaPlayer player, Transform anchor)
    {
        // The text is passed as a function, so name and bracket are put together when the tooltip
        // asks for them.
        ShowTooltip(anchor, new TooltipLocalesRaw(MedalTitleKey), new TooltipLocalesFunc(Describe), TooltipArrowAnchor.TopCenter);

        string Describe()
        {
            // The name of another player is escaped, so that markup in it is not read as
            // formatting.
            var name = player.IsMe ? AppManagers.Localization.GetString(YouKey) : Markup.Escape(LocalizationHelper.GetMetaPlayerName(player));
            return AppManagers.Localization.FormatString(MedalKey, name, AppManagers.Localization.GetString(Manager.GetBracketName(player.PastBracket)));
        }
    }

    private void ShowTooltip(Transform anchor, ITooltipLocale title, ITooltipLocale text, TooltipArrowAnchor arrow) =>
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDouble, anchor, _tooltipContainer, GenericDoubleTooltip.CreateData(title, text, arrow));

    private void HandleStatus()
    {
        if (Manager.Status == TopRunStatus.Refreshing && !_isRefreshingTopRun) ShowRefreshing();
        // Ready counts only after this panel has seen the refresh begin. The flag is cleared
        // before the update, because OnUpdate holds back the open sequence while it is set.
        if (Manager.Status != TopRunStatus.Ready || !_isRefreshingTopRun) return;
        _isRefreshingTopRun = false;
        UpdateWhenEnabled();
        RefreshFacebookWidget();
    }

    private async Task TryRefreshTopRun(bool forceUpdate)
    {
        // The flag is not set here but in ShowRefreshing, when the manager reports that it is
        // refreshing.
        if (_isRefreshingTopRun) return;
        if (!AppCore.Network.IsAvailable)
        {
            ShowNoConnection();
            return;
        }
        var isThere = await Manager.FetchAndSetTournamentAsync(forceUpdate);
        // The panel may be gone after the await. If the list already shows, HandleStatus has drawn
        // it or it was never hidden, and building it again would be wasted.
        if (isThere && this.IsAlive() && !_topRunWidgets.Active) UpdateWhenEnabled(); // nobody had to be asked
    }

    private void UpdateTopRun()
    {
        _updateDataOnEnable = false;
        // A group without players counts as none: the header then names just the country, and the
        // disconnected overlay stands in for the list.
        if (Manager.ActiveTopRun is { players.Count: > 0 }) ShowTopRun();
        else
        {
            _topRunHeader.SetHeaderInfo(null);
            ShowNoConnection();
        }
    }

    private void ShowRefreshing()
    {
        _isRefreshingTopRun = true;
        _topRunWidgets.Active = false;
        _topRunInternetConnectionInfoGroup.Active = true;
        _topRunInternetConnectingOverlay.Active = true;
        _topRunInternetDisconnectedOverlay.Active = false;
    }

    private void ShowNoConnection()
    {
        _topRunWidgets.Active = false;
        _topRunInternetConnectionInfoGroup.Active = true;
        _topRunInternetConnectingOverlay.Active = false;
        _topRunInternetDisconnectedOverlay.Active = true;
        _topRunHeader.HideTimeInfo();
    }

    /// <summary>Anew each time: a run may have moved somebody to another section.</summary>
    private void ShowTopRun()
    {
        // The rows lie inside the sections, so they are taken back before BuildSections despawns
        // those.
        _recycleScrolling.CleanupElements(cleanUpSlots: true);
        BuildSections();
        // Must come before the widgets are switched on. If they were hidden, the flag falls to
        // false and the list scrolls to the player again; if they were in sight, it keeps its
        // value and the position is left alone.
        _didAutoScroll &= _topRunWidgets.Active;
        _topRunInternetConnectionInfoGroup.Active = false;
        _topRunWidgets.Active = true;
        _topRunHeader.SetHeaderInfo(Group);
        _weekFinishedGroup.Active = AppManagers.Profiles.Current.TopRun.HasUnclaimedReward;
        if (_weekFinishedGroup.Active) _weekFinishedCard.Show(Group, _bracketVisuals);
        // From here on the list may ask for parents, templates and rows, so the group and the
        // sections have to be in place.
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
        _mePlayerIndex = Group.players.FindIndex(static player => player.IsMe);
        if (_mePlayerIndex >= 0)
        {
            BuildFrozenRow(0, _frozenMeWidgetRoot);
            BuildFrozenRow(1, _frozenMeWidgetRootAbove);
        }
        _hasPendingOpenSequence = true;
    }

    /// <summary>From the best bracket down.</summary>
    private void BuildSections()
    {
        foreach (var section in _brackets.Values) _uiElementSpawner.Despawn(section.Transform);
        _brackets.Clear();
        foreach (var bracket in Group.SortedBracketIds.Reverse())
        {
            // A bracket that the visuals do not know is logged and left out; the others still get
            // their sections.
            if (_bracketVisuals.FindBracketConfig(bracket)?.BracketTemplate is not { } template)
            {
                AppLegacyLoggers.Instance.UI.ErrorFormat("No bracket config defined for bracket {0}", bracket);
                continue;
            }
            var section = _uiElementSpawner.Spawn(template);
            section.SetData(bracket, Group, _tooltipContainer);
            _brackets[bracket] = section;
        }
    }

    private TopRunBracketWidget? FindSection(TournamentMetaPlayer player) => _brackets.GetValueOrDefault(player.CurrentBracket ?? "");
    /// <summary>
    /// The player's own template goes first. Without it, the row looks like the others in its
    /// section.
    /// </summary>
    private TopRunScoreWidget? GetTemplate(TournamentMetaPlayer player) => player.IsMe && _meScoreWidget.IsAlive() ? _meScoreWidget : FindSection(player)?.PlayerScoreTemplate;

    private void Build(TopRunScoreWidget row, int index)
    {
        var player = Group.players[index];
        // Comes first, since SetupMultiplier reads the player from the row.
        row.BuildWidget(player, index);
        // Rows are reused for other players, so one without a known past bracket has to clear the
        // medal of whoever stood there before.
        if (_bracketVisuals.FindBracketConfig(player.PastBracket) is { } past) row.SetupMedal(past.MedalSprite, _medalClicked);
        else row.Clear();
        row.SetupMultiplier(_multiplierClicked);
    }

    private void BuildFrozenRow(int which, Rect root)
    {
        // Each copy is made once and kept; later calls only fill it with the current data. Without
        // a template, no copy is made.
        if (!_frozenMeScoreWidgets[which].IsAlive())
        {
            if (GetTemplate(Group.players[_mePlayerIndex]) is not { } template) return;
            var row = _frozenMeScoreWidgets[which] = template.Copy(root.SceneObject);
            var rect = (Rect)row.Transform;
            // Stretches the copy over its whole root, so the root alone sets its size and place.
            rect.Anchors = Anchors.Fill;
            rect.SetOffsets(Vector2.Zero, Vector2.Zero);
            row.SetRefreshOnEnable(true);
        }
        Build(_frozenMeScoreWidgets[which]!, _mePlayerIndex);
    }

    private void DoOpenSequence()
    {
        // After a rebuild the slot may be another one, so the frozen rows are tied to it again
        // even when nothing scrolls.
        if (!_didAutoScroll) AutoScrollToMe();
        else if (FindMySlot() is { } slot) Freeze(slot);
    }

    private void AutoScrollToMe()
    {
        // Without a slot _didAutoScroll stays false, so the next open sequence tries again.
        if (FindMySlot() is not { } slot) return;
        _scrollListSnapping.ScrollToElement(slot, _weekFinishedGroup.Active ? 0 : -1);
        Freeze(slot);
        _didAutoScroll = true;
    }

    private Rect? FindMySlot()
    {
        if (_mePlayerIndex < 0) return null;
        // Rows and sections may have just been built. The layout is run at once, so that the slot
        // is measured where it will stand and not where it stood before.
        LayoutPass.RunNow(_topRunWidgets);
        LayoutPass.RunNow(_listLayout);
        return _recycleScrolling.RecycleScrollingSlots.ElementAtOrDefault(_mePlayerIndex)?.Transform as Rect;
    }

    private void Freeze(Rect slot)
    {
        _scrollListFrozenElement.Initialize(slot);
        _scrollListFrozenElementAbove.Initialize(slot);
    }
}
