using MAVRO.App;
using MAVRO.Core.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Rewards;

/// <summary>Gives the player what was won.</summary>
public class RewardsManager
{
    /// <param name="forceQueue">A box waits for its turn, also where it would be the next one to open.</param>
    public void AddRewardToWallet(RewardItemData? reward, RewardOrigin origin, bool forceQueue)
    {
        if (reward == null) return;
        var (profile, id) = (AppManagers.Profiles.Current, reward.ID ?? "");
        switch (reward.Type)
        {
            case RewardType.LootBox:
                profile.Wallet.AddPendingLootBox(id, origin, addToFrontOfQueue: !forceQueue && !ShouldQueueLootboxFrom(origin));
                break;
            case RewardType.Currency:
                profile.Wallet.AddCurrency(Enum.TryParse<CurrencyType>(id, out var type) ? type : CurrencyType.None, reward.Value, origin);
                break;
            case RewardType.Character:
                profile.Characters.AddCharacter(CharacterOutfitIdentifier.FromID(id), ExpirationType.None, 0);
                break;
            case RewardType.Trophy:
                profile.Trophies.AddTrophy(id);
                break;
            case RewardType.Hoverboard:
                var board = BoardUpgradeIdentifier.FromID(id);
                profile.Boards.AddBoard(board.Board!, board.Upgrade);
                break;
            default:
                EngineLog.Warning($"{reward.Type} received as a reward! This shouldn't be happening yet!");
                break;
        }
    }

    /// <summary>None from a table that is not known.</summary>
    public RewardItemData? GetRewardItemFromLootTable(string tableId) => null;

    /// <summary>Boxes from elsewhere are opened at once.</summary>
    protected virtual bool ShouldQueueLootboxFrom(RewardOrigin origin) => origin is RewardOrigin.Default or RewardOrigin.Pickup or RewardOrigin.WordHunt or RewardOrigin.WeekendWordEvent;
}
