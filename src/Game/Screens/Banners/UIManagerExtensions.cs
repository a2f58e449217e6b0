using MAVRO.UI.Root;

namespace MAVRO.Screens.Banners;

/// <summary>The UI has a place for banners, but doesn't know what they tell: <c>UIManager.Instance?.DropdownPanel</c>.</summary>
public static class UIManagerExtensions
{
    extension(UIManager ui)
    {
        public DropdownPanel? DropdownPanel => ui.Banners?.Get<DropdownPanel>();
    }
}
