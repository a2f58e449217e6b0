using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Missions.Achievements;
using MAVRO.Run.Revive;
using MAVRO.Screens.Medals;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Popups;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.Settings;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.Preview;

/// <summary>What the game would hand to a screen that it opens.</summary>
public static class SampleInfos
{
    private const string Courier = "petra", Board = "oar", Box = "mystery_box";
    private const string Title = "ui.missions_info_popup.header", Words = "ui.missions_info_popup.tip_description_01";

    private static readonly RewardItemData _coins = new() { Type = RewardType.Currency, ID = "Coins", Value = 800 };

    /// <param name="view">Its view, where it is opened as one.</param>
    public static NavigationContext For(Slice screen, string view = "preview")
    {
        var context = NavigationContext.Build(view, new RunReviveStateInfo(MakeBonus(screen))
        {
            ReviveForKeys = true,
            ReviveForAds = true,
            CurrentKeys = AppManagers.CoreRunner.GetAvailableKeysForUse(),
            KeyCost = 2
        });
        var (title, words) = (AppManagers.Localization.GetString(Title), AppManagers.Localization.GetString(Words));
        context.Set(new RewardSliceStateInfo { RewardData = MakeReward(screen) });
        context.Set(UIDialogWindowStateInfo.AsChoice(title, words, UIDialogWindowHelper.DefaultOKText, UIDialogWindowHelper.DefaultCancelText, true, default, null));
        context.Set(ChangeLanguagePopupStateInfo.Build(CultureInfo.GetCultureInfo("de"), title, words, static _ => { }));
        context.Set(InfoPopupStateInfo.Build(Title, "pictures/icons/slip", [Words]));
        if (GameDataManager.Instance.Characters?.GetCharacter(Courier) is { } courier)
            context.Set(new SkinnableItemPurchasePopupStateInfo { Item = ForSale(courier) });
        if (GameDataManager.Instance.Achievements?.Achievements is [var medal, ..])
            context.Set(new AchievementRewardStateInfo { Achievement = new Achievement { Definition = medal, NextReward = _coins } });
        if (screen is TryItemRewardedPopupSlice && GameDataManager.Instance.RewardedPopups?.TryItemPopups is [var popup, ..])
            context.Set(new RewardedPopupStateInfo { RewardedPopupData = popup });
        return context;
    }

    private static AvailableCharacter ForSale(CharacterData courier)
    {
        var item = new AvailableCharacter { Data = courier };
        item.Initialize(GameDataManager.Instance.Products);
        return item;
    }

    private static RewardItemData MakeReward(Slice screen) => screen switch
    {
        GetCharacterSlice => new() { Type = RewardType.Character, ID = Courier },
        GetBoardSlice => new() { Type = RewardType.Hoverboard, ID = Board },
        OpenLootboxSlice => new() { Type = RewardType.LootBox, ID = Box },
        _ => _coins,
    };

    private static BaseActiveReviveBonus MakeBonus(Slice screen)
    {
        RewardItemData[] rewards = [.. ((string[])["magnet", "hoverboard", "headstart"]).Select(id => new RewardItemData { Type = RewardType.Powerup, ID = id })];
        return screen is RunReviveMultipleAwardsScreen ? new ActiveMultipleReviveBonus(null, rewards) : new ActiveSingleReviveBonus(null, rewards[0]);
    }
}
