namespace MAVRO.Economy.Wallet;

/// <summary>Files keep the numbers, game data the names.</summary>
public enum CurrencyType
{
    None, Coins, Keys, Hoverboards, HeadStarts, ScoreBoosters, EventCoins, Tickets,

    /// <summary>Real money: a price, never in the wallet.</summary>
    IAP = 10,

    TokenBrush = 20, TokenRadio, TokenCap, TokenDrum, TokenComet
}

public enum IAPType { None, Consumable, NonConsumable, Subscription }
