using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>Offers what the player is short of. Without one, nothing is offered.</summary>
public interface NotEnoughCurrencySystem
{
    /// <param name="onDone">Hears whether something was bought.</param>
    void Show(CurrencyType type, int amount, Action<bool> onDone, bool showRewardScreen);

    /// <param name="unpause">The run goes on, if it was stopped for this.</param>
    void Dismiss(bool unpause);
}
