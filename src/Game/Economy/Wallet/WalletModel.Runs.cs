using MAVRO.Economy.Rewards;
using MAVRO.Run;

namespace MAVRO.Economy.Wallet;

/// <summary>What runs bring into the wallet.</summary>
public sealed partial class WalletModel
{
    /// <summary>Boxes found in the run are opened after those that wait already.</summary>
    public void TransferFrom(RunSessionData run)
    {
        AddCurrency(CurrencyType.Coins, run.TotalCoins, RewardOrigin.Run);
        AddCurrency(CurrencyType.Keys, run.AvailableKeysForUse, RewardOrigin.Run);
        LootboxQueue.UnopenedLootBoxes.AddRange(run.LootboxQueue.UnopenedLootBoxes);
        NotifyChanges();
    }
}
