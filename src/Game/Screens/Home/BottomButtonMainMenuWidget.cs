using MAVRO.Notices.Badges;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Home;

/// <summary>A way from home into a part of the game. It is lit while something new waits there, and leads to just that.</summary>
public sealed class BottomButtonMainMenuWidget : NotificationHighlightButton
{
    [Authored] private AbstractNavigation _navigation;

    protected override void OnStarted()
    {
        base.OnStarted();
        OnClick.Add(_navigation.ExecuteNavigation);
    }
}
