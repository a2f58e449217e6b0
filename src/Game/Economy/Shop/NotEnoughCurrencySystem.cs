using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>Offers what the player is short of. Who gives a callback has to <see cref="Dismiss"/> in it.</summary>
public interface NotEnoughCurrencySystem
{
    /// <param name="amount">What is missing, not the price.</param>
    /// <param name="product">What the player wanted to buy.</param>
    /// <param name="onDone">Hears whether there is enough now, or something was bought.</param>
    void ShowWithProduct(CurrencyType type, int amount, ProductData? product, Action<bool>? onDone);

    /// <summary>For a single coin or key that is missing.</summary>
    void Show(CurrencyType type, Action<bool>? onDone, bool showRewardScreen);

    /// <inheritdoc cref="ShowWithProduct"/>
    void Show(CurrencyType type, int amount, Action<bool>? onDone, bool showRewardScreen);

    /// <param name="unpause">The run goes on, if it was stopped for this.</param>
    void Dismiss(bool unpause);
}
