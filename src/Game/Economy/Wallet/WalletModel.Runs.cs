using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Run;

namespace MAVRO.Economy.Wallet;

/// <summary>What runs bring into the wallet.</summary>
public sealed partial class WalletModel
{
    /// <summary>Coins and keys that runs have brought since a copy was last sent: no other device can have them yet.</summary>
    [SerializedAs("newFromRuns")] public Dictionary<CurrencyType, int> NewFromRuns = [];

    /// <summary>Boxes found in the run are opened after those that wait already.</summary>
    public void TransferFrom(RunSessionData run)
    {
        AddFromRun(CurrencyType.Coins, run.TotalCoins);
        AddFromRun(CurrencyType.Keys, run.AvailableKeysForUse);
        LootboxQueue.UnopenedLootBoxes.AddRange(run.LootboxQueue.UnopenedLootBoxes);
        NotifyChanges();
    }

    public void AddFromRun(CurrencyType type, int amount)
    {
        NewFromRuns[type] = NewFromRuns.GetValueOrDefault(type) + amount;
        AddCurrency(type, amount, RewardOrigin.Run);
    }

    /// <summary>A copy goes out. Saved together with what is noted about it.</summary>
    public void ForgetNewFromRuns()
    {
        NewFromRuns.Clear();
        MarkAsDirty();
    }
}
