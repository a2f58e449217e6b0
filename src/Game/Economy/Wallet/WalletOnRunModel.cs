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

    /// <summary>The run has begun, and with it what was lent for it. Found at a start, the program was killed in the run.</summary>
    [SerializedAs("isRunning"), IgnoreIfDefault] public bool IsRunning;

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void Begin()
    {
        IsRunning = true;
        NotifyChanges();
    }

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
        (Coins, Keys, IsRunning) = (0, 0, false);
        NotifyChanges();
    }

    public void TransferTo(WalletModel wallet)
    {
        if (Coins > 0) wallet.AddCurrency(CurrencyType.Coins, Coins, RewardOrigin.Run);
        if (Keys > 0) wallet.AddCurrency(CurrencyType.Keys, Keys, RewardOrigin.Run);
    }

    public void Clear()
    {
        if (Coins > 0 || Keys > 0 || IsRunning) Reset();
    }
}
