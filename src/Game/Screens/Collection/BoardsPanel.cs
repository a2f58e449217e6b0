using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.Screens.Collection;

/// <summary>All boards, and what can be fitted to them. Whoever runs shows how each is ridden.</summary>
public sealed class BoardsPanel : SkinnableItemPanel
{
    private const string UnlockFirstKey = "ui.boards.unlockFirst";

    protected override IItemSkinIdentifier Selected => BoardUpgradeIdentifier.FromID(Boards.SelectedBoard ?? "");
    protected override bool IsSwitchedOn => ((AvailableBoard)Item!).IsUpgradeOn(SelectedSkin);

    private static BoardsManager Boards => AppManagers.Boards;

    protected override IEnumerable<SkinnableItem> GetItems() => Boards.GetAvailableBoards();
    protected override IItemSkinIdentifier? Accept(IItemSkinIdentifier identifier) => identifier is BoardUpgradeIdentifier ? identifier : null;
    protected override string GetItemName(SkinnableItem item) => LocalizationHelper.GetBoardName(item.ID);
    protected override string GetShownSkin(SkinnableItem item) => item.GetSkinId(0)!;

    /// <summary>What it can do, or, for a plain one, what there is to say about it.</summary>
    protected override string GetSkinName(SkinnableItem item, string skinId) =>
        LocalizationHelper.GetBoardPowerName(((AvailableBoard)item).GetVariationData(skinId)) is { Length: > 0 } power ? power : LocalizationHelper.GetBoardDescription(item.ID);

    protected override string GetPictureName(SkinnableItem item, string skinId) =>
        item.ID == HoverboardConstants.NoUpgrades ? "board" : skinId == item.GetSkinId(0) ? "board_" + item.ID : $"board_{item.ID}_{skinId}";

    protected override void ShowModel(SkinnableItem item) =>
        Picture.ShowOnBoard(AppManagers.Characters.SelectedCharacter, item.ID, IsDefaultSkin ? ((AvailableBoard)item).GetActiveUpgrades().Where(upgrade => upgrade != HoverboardConstants.NoUpgrades).ToArray() : [SelectedSkin]);

    protected override void Select() => Boards.SelectBoard(Item!.ID);

    protected override void Switch(bool isOn)
    {
        var upgrade = new BoardUpgradeIdentifier(Item!.ID, SelectedSkin);
        if (isOn) Boards.TurnOnUpgrade(upgrade);
        else Boards.TurnOffUpgrade(upgrade);
    }

    protected override ActionButtonType GetButtonType(SkinnableItem item, out Func<string> lockedText)
    {
        lockedText = () => AppManagers.Localization.FormatString(UnlockFirstKey, LocalizationHelper.GetBoardName(item.ID));
        if (item.IsOwned && IsDefaultSkin) return Boards.IsSelectedBoard(item.ID) ? ActionButtonType.Selected : ActionButtonType.Select;
        if (item.IsOwned && item.IsSkinOwned(SelectedSkin)) return ActionButtonType.UpgradeToggle;
        return item.IsOwned || IsDefaultSkin ? GetPurchaseType(item) : ActionButtonType.Locked;
    }

    protected override void Listen(bool isOn)
    {
        if (isOn)
        {
            Boards.OnSelectedBoardChanged.Add(OnChanged);
            Boards.OnBoardUpgradeStateChanged.Add(OnChanged);
            Boards.OnBoardAdded.Add(OnAdded);
            Boards.OnBoardUpgradeAdded += OnAdded;
            return;
        }
        Boards.OnSelectedBoardChanged.Remove(OnChanged);
        Boards.OnBoardUpgradeStateChanged.Remove(OnChanged);
        Boards.OnBoardAdded.Remove(OnAdded);
        Boards.OnBoardUpgradeAdded -= OnAdded;
    }

    private void OnChanged(AvailableBoard? board) => Refresh();
    private void OnAdded(BoardUpgradeIdentifier board, RewardOrigin origin) => Refresh();
}
