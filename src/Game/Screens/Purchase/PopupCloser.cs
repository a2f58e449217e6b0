using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>Closes a popup in which something was bought. Reward screens end its slice, and going back makes a new one: so this goes by the context, and touches nothing of the slice.</summary>
public static class PopupCloser
{
    public static bool IsCurrent(NavigationContext? popup) => popup != null && UIManager.Instance?.NavigationManager.CurrentViewContext == popup;

    public static void Close(NavigationContext? popup)
    {
        if (IsCurrent(popup)) UIManager.Instance!.NavigationManager.QueueGoBackNavigation();
    }

    /// <param name="show">Asks for the reward screens.</param>
    public static void CloseAfterRewards(NavigationContext? popup, Action<RewardViewSystem?> show) => RewardViewSystem.ShowThen(show, then: () => Close(popup));
}
