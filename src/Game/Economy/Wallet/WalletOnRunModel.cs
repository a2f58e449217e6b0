using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Rewards;
using MAVRO.Profile;

namespace MAVRO.Economy.Wallet;

/// <summary>What an unfinished run has brought so far, so that it isn't lost with the program.</summary>
public sealed class WalletOnRunModel : ModelBase
{
    public const string StaticIdentifier = "walletOnRun", FilePath = "wallet_on_run.json";

    [SerializedAs("coins")] public SafeInt Coins;
    [SerializedAs("keys")] public SafeInt Keys;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void SetCoins(int total)
    {
        if (Coins == total) return;
        Coins = total;
        NotifyChanges();
    }

    public void SetKeys(int total)
    {
        if (Keys == total) return;
        Keys = total;
        NotifyChanges();
    }

    /// <summary>The run has been paid out.</summary>
    public void Reset()
    {
        (Coins, Keys) = (0, 0);
        NotifyChanges();
    }

    public void TransferTo(WalletModel wallet)
    {
        if (Coins > 0) wallet.AddCurrency(CurrencyType.Coins, Coins, RewardOrigin.Run);
        if (Keys > 0) wallet.AddCurrency(CurrencyType.Keys, Keys, RewardOrigin.Run);
    }

    public void Clear()
    {
        if (Coins > 0 || Keys > 0) Reset();
    }
}
