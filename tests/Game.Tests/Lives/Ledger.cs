using MAVRO.App;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.Game.Tests.Lives;

/// <summary>
/// A second set of books beside the wallet. Whoever buys or takes something writes down first what was promised on the screen;
/// at the end of each deed both must agree, to the coin.
/// </summary>
internal sealed class Ledger
{
    /// <summary>What nobody may get or lose without a reason. The rest is used up in runs.</summary>
    private static readonly CurrencyType[] _counted = [CurrencyType.Coins, CurrencyType.Keys, CurrencyType.EventCoins, CurrencyType.Tickets];

    private readonly Dictionary<CurrencyType, int> _balance = _counted.ToDictionary(type => type, Wallet.GetCurrency);
    private readonly List<(CurrencyType Type, int Amount, string Why)> _promised = [], _happened = [];
    private int _boxesOpened = BoxesOpened;

    public Ledger() => Wallet.OnCurrencyUpdated.Add(Note);

    private static WalletModel Wallet => AppManagers.Profiles.Current.Wallet;
    private static int BoxesOpened => Wallet.LootBoxesOpened.Values.Sum();

    public void Promise(string why, IEnumerable<RewardItemData> gifts)
    {
        foreach (var gift in gifts.Where(gift => gift.IsCurrency)) Promise(why, gift.GetCurrencyType(), gift.Value);
    }

    public void Promise(string why, CurrencyType type, int amount)
    {
        Console.WriteLine($"promise {why}: {amount} {type}"); // a good moment to be killed
        if (_counted.Contains(type) && amount != 0) _promised.Add((type, amount, why));
    }

    /// <returns>Where the books and the wallet differ.</returns>
    public IEnumerable<string> Settle()
    {
        for (var boxes = BoxesOpened - _boxesOpened; boxes > 0; boxes--) // each holds one thing
            if (_happened.FindIndex(entry => entry.Why == nameof(RewardOrigin.Box)) is >= 0 and var content) _happened.RemoveAt(content);
        _boxesOpened = BoxesOpened;
        foreach (var promise in _promised.ToArray())
            if (_happened.FindIndex(entry => (entry.Type, entry.Amount) == (promise.Type, promise.Amount)) is >= 0 and var kept)
            {
                _happened.RemoveAt(kept);
                _promised.Remove(promise);
            }
        var wrong = _counted.Where(type => _balance[type] != Wallet.GetCurrency(type));
        List<string> faults =
        [
            .. _promised.Select(entry => $"never came: {entry.Amount} {entry.Type} for {entry.Why}"),
            .. _happened.Select(entry => $"nobody promised: {entry.Amount} {entry.Type} from {entry.Why}"),
            .. wrong.Select(type => $"{Wallet.GetCurrency(type)} {type} in the wallet, {_balance[type]} in the books"),
        ];
        _promised.Clear();
        _happened.Clear();
        foreach (var type in _counted) _balance[type] = Wallet.GetCurrency(type);
        return faults;
    }

    private void Note(Currency balance, int change, RewardOrigin origin)
    {
        if (!_counted.Contains(balance.CurrencyType) || change == 0) return;
        _balance[balance.CurrencyType] += change;
        _happened.Add((balance.CurrencyType, change, origin.ToString()));
    }
}
