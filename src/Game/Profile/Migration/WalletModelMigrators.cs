/*
 * Turns the two older forms of the wallet into the present one, each found by its own type. Both
 * migrators begin with the shared Lift for boxes and purchases, then fill in the currencies
 * themselves, since there the forms differ: plain amounts become permanent, amounts with an
 * expiration keep it.
 */
using MAVRO.Base.Numbers;
using MAVRO.Economy.Wallet;
using MAVRO.Profile.Expiring;

namespace MAVRO.Profile.Migration;

/// <summary>Boxes stood in a queue for each origin, and amounts had no end.</summary>
public sealed class WalletModelMigratorV1 : ModelMigrator<WalletModelV1, WalletModel>
{
    private const string CoinDoubler = "coin_doubler";
    private static readonly string[] _olderCoinDoublers = ["quorbi_coin_doubler_android", "quorbi_coin_doubler_ios"];

    protected override WalletModel MigrateInner(WalletModelV1 older)
    {
        var wallet = Lift(older);
        foreach (var (type, amount) in older.Currencies ?? []) wallet.Currencies[type] = ExpirableFactory.Permanent(new SafeInt(amount));
        // The count from RemoveAll tells whether either store id was there, so an owner of both
        // gets one new entry, and an owner of neither gets none.
        if (wallet.OwnedOnlyBuyOnceProducts.RemoveAll(_olderCoinDoublers.Contains) > 0) wallet.OwnedOnlyBuyOnceProducts.Add(CoinDoubler);
        return wallet;
    }

    /// <summary>
    /// Leaves Currencies to the caller. Parts that are null in the older form become empty here.
    /// </summary>
    internal static WalletModel Lift(OlderWalletModel older) => new()
    {
        LootboxQueue = new() { UnopenedLootBoxes = older.LootboxQueue?.UnopenedToList() ?? [] },
        CurrencyAllowedInRun = older.CurrencyAllowedInRun ?? [],
        LootBoxesOpened = older.LootBoxesOpened ?? [],
        OwnedOnlyBuyOnceProducts = older.OwnedOnlyBuyOnceProducts ?? []
    };
}

public sealed class WalletModelMigratorV2 : ModelMigrator<WalletModelV2, WalletModel>
{
    protected override WalletModel MigrateInner(WalletModelV2 older)
    {
        var wallet = WalletModelMigratorV1.Lift(older);
        foreach (var (type, amount) in older.Currencies ?? [])
            wallet.Currencies[type] = ExpirableFactory.From(new SafeInt(amount.Value), amount.ExpirationType, amount.ExpirationValue);
        return wallet;
    }
}
