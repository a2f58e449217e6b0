/*
 * Shows one board in detail, with its extras as skin buttons and the selected courier riding it. A
 * tap on a skin button either selects it through the base class or, when it is already selected
 * and owned, flips it through the action button. The manager's events then bring the button marks
 * and the model up to date. RefreshBoardModel is the one place that draws the figure, and it
 * decides whether an extra is tried on or the fitted ones are shown.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Rewards;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.Collection;

/// <summary>Whoever runs shows how it is ridden. An extra can be looked at before it is bought; what was bought is fitted and taken off.</summary>
public sealed class BoardDetailsWidget : SkinnableItemDetailsWidget
{
    /// <summary>What it can do.</summary>
    [Authored] private RichTextLocalized? _upgradeNameText;

    public override TemporaryMultiplierType MultiplierType => TemporaryMultiplierType.Hoverboard;
    public override string ProductGroupId => "boards";
    protected override RewardType PictureType => RewardType.Hoverboard;

    private AvailableBoard Board => (AvailableBoard)Item!;

    /// <summary>
    /// The multiplier is asked for with the default upgrade, so it is the same whichever extra is
    /// looked at.
    /// </summary>
    protected override int GetCrewMultiplierForItem() => AppManagers.ScoreMultiplier.GetBoardCrewMultiplier(new(Item!.ID, BoardUpgradeIdentifier.DefaultBoardUpgrade));
    protected override void LoadAndShowItem() => RefreshBoardModel(added: null);

    protected override void BuildSkinButton(NonConsumableItemSkinButton button, string skin)
    {
        button.SetData(skin, HandleSkinButtonSelected);
        button.SetIcon(null, null, PictureOf(skin));
        ShowState((BoardUpgradeButtonWidget)button);
    }

    protected override void HandleSkinButtonSelected(NonConsumableItemSkinButton button)
    {
        // The first tap on an extra selects it, and a tap on the selected one fits it or takes it
        // off if it is owned. The cast requires that the action button of this widget is a
        // BoardActionButtonWidget.
        if (button == SelectedSkinButton && Board.IsUpgradeOwned(SelectedSkin)) ((BoardActionButtonWidget)ActionButton).ToggleUpgrade();
        else base.HandleSkinButtonSelected(button);
    }

    protected override void ShowSkinDetails(string skin)
    {
        // The label is switched off for a skin without a power name. ShouldShowSkinName is the
        // exact opposite test, so a skin is introduced by either its power or its skin name.
        _upgradeNameText.OrNull()?.SceneObject.Active = GetLocalizedUpgradeName(skin).Length > 0;
        _upgradeNameText.OrNull()?.SetText(() => GetLocalizedUpgradeName(skin));
        base.ShowSkinDetails(skin);
    }

    protected override bool ShouldShowSkinName(string skin) => GetLocalizedUpgradeName(skin).Length == 0;
    protected override string GetLocalizedItemName() => Item == null ? "" : LocalizationHelper.GetBoardName(Item.ID);
    /// <summary>
    /// The skin is ignored: each skin of a board gives the board's description here.
    /// </summary>
    protected override string GetLocalizedSkinName(string skin) => Item == null ? "" : LocalizationHelper.GetBoardDescription(Item.ID);

    protected override void OnEnabled()
    {
        Listen(AppManagers.Boards.OnBoardAdded, OnAdded);
        Listen(AppManagers.Boards.OnBoardUpgradeAdded, OnAdded);
        Listen(AppManagers.Boards.OnBoardUpgradeStateChanged, OnUpgradeStateChanged);
    }

    /// <summary>Empty for a skin that is only for looks.</summary>
    private string GetLocalizedUpgradeName(string skin) => Item == null ? "" : LocalizationHelper.GetBoardPowerName(Board.GetVariationData(skin));

    private void RefreshBoardModel(string? added)
    {
        // Cleared first, so that it stays false when there is no model and just a still picture is
        // shown.
        IsLoaded = false;
        if (!Figure.HasModel)
        {
            Figure.ShowStill(PictureOf(SelectedSkin));
            return;
        }
        // An extra that isn't owned is tried on alone: with two others fitted, the model still
        // carries only the selected one. For the plain board or an owned extra the model carries
        // what is switched on, with the NoUpgrades entry filtered out.
        var isPreview = SelectedSkin != HoverboardConstants.NoUpgrades && !Board.IsUpgradeOwned(SelectedSkin);
        string[] upgrades = isPreview ? [SelectedSkin] : [.. Board.GetActiveUpgrades().Where(upgrade => upgrade != HoverboardConstants.NoUpgrades)];
        Figure.ShowOnBoard(AppManagers.Characters.SelectedCharacter, Item!.ID, upgrades, added);
        IsLoaded = true;
    }

    /// <summary>
    /// Runs for whichever board was added; with no item shown, an empty id is looked up.
    /// </summary>
    private void OnAdded(BoardUpgradeIdentifier board, RewardOrigin origin) => Reload(AppManagers.Boards.GetBoard(Item?.ID ?? ""));

    private void OnUpgradeStateChanged(AvailableBoard? board)
    {
        // A change to another board, or one without a board, must not redraw this one.
        if (Item == null || board?.ID != Item.ID) return;
        foreach (var button in _skinButtons) ShowState((BoardUpgradeButtonWidget)button);
        // The selected extra is passed as added if it is on after the change. When it was taken
        // off, or the plain board is selected, null is passed instead.
        RefreshBoardModel(SelectedSkin != HoverboardConstants.NoUpgrades && Board.IsUpgradeOn(SelectedSkin) ? SelectedSkin : null);
    }

    private void ShowState(BoardUpgradeButtonWidget button)
    {
        // The NoUpgrades button stands for the board itself, so it can be locked but gets neither
        // upgrade mark. An owned extra that was taken off is unlocked and marked as owned, but not
        // as on.
        var (isBoard, isOwned) = (button.SkinId == HoverboardConstants.NoUpgrades, Board.IsSkinOwned(button.SkinId));
        button.SetLocked(!isOwned);
        button.SetUpgradePurchaseState(isOwned && !isBoard);
        button.SetUpgradeOn(isOwned && !isBoard && Board.IsUpgradeOn(button.SkinId));
        button.UpdateButtonNotifications(Board.ID, isOwned);
    }
}
