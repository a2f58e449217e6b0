/*
 * Shows a loot box as an icon or a 3D model, with its name if wanted, and opens a popup about its
 * contents from the info button. SetData looks the box up by the reward's id and keeps it in a
 * field, because the button's handler runs later and reads it there.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Its button tells what may be inside.</summary>
public sealed class LootBoxRewardContainer : ModularRewardContainer3D
{
    [Authored] private bool _showText = true;
    [Authored] private MAVROButton? _infoButton;
    private LootBoxData? _lootBoxData;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        _lootBoxData = GameDataManager.Instance.LootBoxes?.GetLootBoxData(item!.ID);
        if (_lootBoxData is not { } box)
        {
            EngineLog.Error($"No loot box data found for {item!.ID}. Skipping reward item display.");
            return;
        }
        if (_show3DModel) Show3DModel(_itemVisualsSystem?.GetLootBoxMenuModel(box.VisualId));
        else _iconImage.OrNull()?.Sprite = _itemVisualsSystem?.GetLootBoxIcon(box.VisualId);
        if (_showText) ShowName(() => AppManagers.Localization.GetString(box.Name));
        if (!_infoButton.IsAlive()) return;
        // Taking the handler off first keeps it on the button once when SetData runs again, so one
        // click opens one popup.
        _infoButton.OnClick.Remove(ShowContents);
        _infoButton.OnClick.Add(ShowContents);
    }

    private void ShowContents() => LootTableContentPopupStateInfo.Open(_lootBoxData);
}
