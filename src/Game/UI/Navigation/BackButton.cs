using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.UI.Navigation;

/// <summary>Makes the button beside it lead back to the screen before.</summary>
public sealed class BackButton : Component
{
    protected override void OnCreated() => SceneObject.Get<MAVROButton>()!.OnClick.Add(GoBack);

    private static void GoBack() => UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
}
