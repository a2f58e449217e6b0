using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>Closes a letter in which something was bought. Reward screens end its slice, and going back makes a new one: so this goes by the context, and touches nothing of the slice.</summary>
public static class LetterCloser
{
    public static bool IsCurrent(NavigationContext? letter) => letter != null && UIManager.Instance?.NavigationManager.CurrentViewContext == letter;

    public static void Close(NavigationContext? letter)
    {
        if (IsCurrent(letter)) UIManager.Instance!.NavigationManager.QueueGoBackNavigation();
    }

    /// <param name="show">Asks for the reward screens.</param>
    public static void CloseAfterRewards(NavigationContext? letter, Action<RewardViewSystem?> show) => RewardViewSystem.ShowThen(show, then: () => Close(letter));
}
