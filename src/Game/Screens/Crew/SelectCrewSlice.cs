/*
 * Lets the player pick the courier or the board for a challenge. PrepareShow reads the
 * SelectCrewStateInfo, hands it to both action buttons, loads the challenge and then enters one
 * step, for couriers or for boards. SelectCharacter and SelectBoard choose whom to show first, and
 * ShowStep switches the widgets and builds the grid from _itemIds. From then on a click on a cell
 * changes the highlight and the details, while the action buttons start the run themselves.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Engine.UI;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.Collection;
using MAVRO.Track.Themes;
using MAVRO.UI.Root;
using MAVRO.UI.Schemas;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Crew;

/// <summary>Who runs for a challenge, or on which board: only those that it allows, in its order.</summary>
public sealed class SelectCrewSlice : Slice
{
    public enum State { Default, SelectingCharacter, SelectingBoard }

    /// <summary>
    /// Joins with a forward slash, whatever the name says.
    /// </summary>
    private const string BackslashFormat = "{0}/{1}";

    [Authored] private ImageLoader _city;
    [Authored] private ChallengeHeaderWidgetColorSchemaReceiver? _colorReceiver;
    [Authored] private SceneObject _eventIconRoot;
    [Authored] private ImageLoader _eventIconLoader;
    [Authored] private CharacterGrid _characterGrid;
    [Authored] private CharacterDetailsWidget _characterDetailsWidget;
    [Authored] private CharacterCrewActionButtonWidget _characterCrewActionButton;
    [Authored] private BoardGrid _boardGrid;
    [Authored] private BoardDetailsWidget _boardDetailsWidget;
    [Authored] private BoardCrewActionButtonWidget _boardCrewActionButton;
    [Authored] private RichTextLocalized? _headerText;
    [Authored]
    private string _charactersHeaderKey = "ui.challenge.whoRuns", _boardsHeaderKey = "ui.challenge.whichBoard",
        _stagedHeaderKey = "ui.challenge.stagesHeader", _eventCompletedKey = "ui.challenge.stagesDone";

    /// <summary>Also for a crew of one.</summary>
    [Authored] private bool _showGridWhenSingleElement;
    [Authored] private SceneObject _stagesIndicator;
    [Authored] private StageKites _stages;
    [Authored] private RichTextLocalized _stagesName;
    [Authored] private SceneObject[] _gridParts = [];

    /// <summary>How much higher the courier stands above a grid.</summary>
    [Authored] private float _yOffset;

    /// <summary>
    /// Decides which grid and details widget are in use. The Current properties take whatever isn't
    /// SelectingCharacter as boards, so set it before reading them.
    /// </summary>
    private State _currentState;
    /// <summary>
    /// The whole list in the challenge's order, including those who rest. Grid filter and sorter
    /// look ids up here, so it must be set before the grid is built.
    /// </summary>
    private string[] _itemIds = [];
    private ChallengeInstanceData? _challengeInstance;
    /// <summary>
    /// Game data can be processed again before the screen is gone. This keeps the message and the
    /// way back from being triggered twice.
    /// </summary>
    private bool _isLeaving;

    /// <summary>
    /// Null until a challenge is loaded. CrewRestWidget reads it on each update for the timers on
    /// the cells.
    /// </summary>
    public ChallengeRequirements? Requirements => _challengeInstance?.Requirements;

    private SkinnableItemGrid CurrentGrid => _currentState == State.SelectingCharacter ? _characterGrid : _boardGrid;
    /// <summary>
    /// Looked up anew at each use, and null when the screen was opened without this info.
    /// </summary>
    private SelectCrewStateInfo? Info => NavigationContext?.TryGet<SelectCrewStateInfo>(out var info) == true ? info : null;
    private SkinnableItemDetailsWidget CurrentDetailsWidget => _currentState == State.SelectingCharacter ? _characterDetailsWidget : _boardDetailsWidget;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(_characterGrid.OnCellClicked, HandleCellClicked);
        ListenWhileShown(_boardGrid.OnCellClicked, HandleCellClicked);
        ListenWhileShown(AppManagers.Boards.OnBoardAdded, (_, _) => RefreshBoard());
        if (!NavigationContext!.TryGet<SelectCrewStateInfo>(out var info)) return;
        (_characterCrewActionButton.Info, _boardCrewActionButton.Info) = (info, info);
        // May be null. The rest of the screen copes with that: no icon, no stages, and FindReady
        // lets the whole list through.
        _challengeInstance = AppManagers.Challenges.GetChallenge(info.ChallengeId);
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, LeaveIfOver);
        ShowChallenge(info.UIData);
        // Couriers go first: if the info holds both lists, the boards aren't shown. With neither,
        // no step is entered.
        if (info.Characters is { Length: > 0 } characters) SelectCharacter(characters);
        else if (info.Boards is { Length: > 0 } boards) SelectBoard(boards);
    }

    /// <summary>Back to where the line was chosen.</summary>
    private void LeaveIfOver()
    {
        if (_isLeaving || _challengeInstance is not { } challenge || !AppManagers.Challenges.IsOver(challenge)) return;
        _isLeaving = true;
        ChallengeUIHelper.TellThatItIsOver(challenge, static () => UIManager.Instance?.NavigationManager.QueueGoBackNavigation());
    }

    private void ShowChallenge(ChallengeUIData? data)
    {
        _eventIconRoot.Active = _challengeInstance != null && !string.IsNullOrEmpty(data?.SelectionScreenSprite);
        if (_eventIconRoot.Active) _eventIconLoader.Request(data!.SelectionScreenSprite);
        if (!string.IsNullOrEmpty(data?.HeaderColorSchema)) _colorReceiver.OrNull()?.ApplySchema(data.HeaderColorSchema);
        _stagesIndicator.Active = _challengeInstance?.IsStagedChallenge() == true;
        if (_challengeInstance is not { } challenge) return;
        _city.Request(ChallengeUIHelper.GetHeaderIconId(challenge));
        // Group ids count from 0, the stages from 1. With LastSeenGroupId 1 and highest group 4
        // this is stage 2 of 5. Once all is claimed, LastSeenGroupId 4 gives 6 of 5, one past the
        // last stage.
        _stages.Show(challenge.LastSeenGroupId + (challenge.IsCompleteAndClaimed() ? 2 : 1), challenge.GetHighestGroupId() + 1);
        _stagesName.SetText(() => ChallengeUIHelper.GetChallengeTitle(challenge));
    }

    private void SelectCharacter(string[] ids)
    {
        (_currentState, _itemIds) = (State.SelectingCharacter, ids);
        // Narrows just the local list, used to choose whom to show first. _itemIds keeps everybody
        // for the grid.
        ids = FindReady(ids, RequirementType.SelectedCharacter, AppManagers.Characters.GetCharacter);
        var selected = AppManagers.Characters.SelectedCharacter;
        var isAmongThem = Array.Exists(ids, id => IsSame(id, selected.Character));
        // What was clicked earlier wins, even if it rests now. Next comes the player's selected
        // courier if ready, then the first available one. With a, b and c, where b is selected but
        // resting, the choice falls between a and c.
        ShowStep(_characterCrewActionButton, Info?.Shown is CharacterOutfitIdentifier shown ? shown : isAmongThem ? selected : AppManagers.Characters.GetFirstAvailableCharacterIdentifier(ids));
    }

    private void SelectBoard(string[] ids)
    {
        (_currentState, _itemIds) = (State.SelectingBoard, ids);
        ids = FindReady(ids, RequirementType.SelectedHoverboard, AppManagers.Boards.GetBoard);
        var selected = AppManagers.Boards.SelectedBoard;
        var isAmongThem = Array.Exists(ids, id => IsSame(id, selected));
        // The same order as for couriers. Shown is matched by type, so a courier remembered there
        // doesn't count in this step. No id in the list matches a null selection, so FromID isn't
        // reached with one.
        ShowStep(_boardCrewActionButton, Info?.Shown is BoardUpgradeIdentifier shown ? shown : isAmongThem ? BoardUpgradeIdentifier.FromID(selected!) : AppManagers.Boards.GetFirstAvailableBoardIdentifier(ids));
    }

    /// <summary>Those who may run at once, or all if nobody may: Enter must not pay to end a rest while somebody else is free.</summary>
    private string[] FindReady(string[] ids, RequirementType kind, Func<string, SkinnableItem?> find)
    {
        // Ready means not resting, and either owned or open to be tried. Without requirements
        // nobody passes, and the full list is returned below.
        var ready = Array.FindAll(ids, id => Requirements is { } asked && !asked.IsInCooldown(id, AppCore.Time.ClientLocalTime)
            && (asked.IsTryable(kind, id) || find(id) is { IsOwned: true }));
        return ready.Length > 0 ? ready : ids;
    }

    private void ShowStep(SkinnableItemActionButton button, IItemSkinIdentifier first)
    {
        // A single id gets no grid unless _showGridWhenSingleElement is set. The grid is still
        // built, since the highlighted item is read from it.
        var (isCharacter, hasGrid, grid) = (_currentState == State.SelectingCharacter, _itemIds.Length > 1 || _showGridWhenSingleElement, CurrentGrid);
        (_characterDetailsWidget.SceneObject.Active, _boardDetailsWidget.SceneObject.Active) = (isCharacter, !isCharacter);
        (_characterGrid.SceneObject.Active, _boardGrid.SceneObject.Active) = (isCharacter, !isCharacter);
        _characterCrewActionButton.SceneObject.Active = button == _characterCrewActionButton;
        _boardCrewActionButton.SceneObject.Active = button == _boardCrewActionButton;
        foreach (var part in _gridParts) part.Active = hasGrid;
        // Staged challenges lift twice as far: an offset of 40 becomes 80.
        var lift = _challengeInstance?.IsStagedChallenge() == true ? _yOffset * 2 : _yOffset;
        if (hasGrid) ((Rect)CurrentDetailsWidget.Transform).AnchoredPosition += new Vector2(0, lift);
        // OrderOf gives -1 for whatever the challenge doesn't list, which drops it from the grid.
        grid.SetFilter(item => OrderOf(item) >= 0);
        grid.SetSorter((one, other) => OrderOf(one).CompareTo(OrderOf(other)));
        // Filter, sorter and highlight are set before BuildGrid so that it is built with them. No
        // notification is needed, as Show is called right below.
        grid.SetHighlightedItem(first, notify: false);
        grid.BuildGrid(autoScroll: hasGrid);
        if (grid.GetHighlightedItem() is { } item) Show(item, first.SkinId);
        _headerText.OrNull()?.SetText(GetHeader);
    }

    private void HandleCellClicked(SkinnableItemGridCell cell)
    {
        CurrentGrid.SetHighlightedItem(cell.DisplayedItemIdentifier, notify: true);
        // Kept in the state info rather than here, so that SelectCharacter or SelectBoard can
        // start with it when the screen is prepared again with the same info.
        Info?.Shown = cell.DisplayedItemIdentifier;
        Show(cell.Item!, cell.DisplayedSkinId);
    }

    /// <summary>
    /// Items that aren't owned appear in their first skin, whichever skin was asked for.
    /// </summary>
    private void Show(SkinnableItem item, string? skin) => CurrentDetailsWidget.DisplayItem(item, item.IsOwned ? skin : item.GetSkinId(0), forceRebuild: false);

    private void RefreshBoard()
    {
        // Boards can be added while couriers are on show; the board details are then inactive and
        // need no refresh.
        if (_currentState == State.SelectingBoard) _boardDetailsWidget.Refresh();
    }

    private string GetHeader()
    {
        var texts = AppManagers.Localization;
        // Comes before the stage count, or a finished challenge with stages would still show a
        // number.
        if (_challengeInstance is { } done && done.IsCompleteAndClaimed()) return texts.GetString(_eventCompletedKey);
        // A highest group of 0 means a single stage, which gets the plain question with the city's
        // name. With highest group 2 and LastSeenGroupId 0 the header shows "1/3".
        if (_challengeInstance?.GetHighestGroupId() is > 0 and var last)
        {
            var stage = string.Format(CultureInfo.InvariantCulture, BackslashFormat, _challengeInstance.LastSeenGroupId + 1, last + 1);
            return texts.FormatString(_stagedHeaderKey, stage);
        }
        var key = _currentState == State.SelectingBoard ? _boardsHeaderKey : _charactersHeaderKey;
        return texts.FormatString(key, LocalizationHelper.GetCityName(ThemeSystem.Instance.GetCityId(_challengeInstance?.TargetCity)));
    }

    /// <summary>
    /// The position in the challenge's list, or -1 if absent. It serves as both filter and sort
    /// key.
    /// </summary>
    private int OrderOf(SkinnableItem item) => Array.FindIndex(_itemIds, id => IsSame(id, item.ID));
    /// <summary>
    /// Ids from the challenge and from the collection may differ in case. Comparing them exactly
    /// would drop such items from the grid.
    /// </summary>
    private static bool IsSame(string? id, string? other) => string.Equals(id, other, StringComparison.OrdinalIgnoreCase);
}
