using MAVRO.Backend.GameData;
using MAVRO.Economy.Shop;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Shop;

/// <summary>What is on sale for a while. The top bar counts the coins of the season while the page's own counter is out of sight.</summary>
public sealed class OffersPanel : ShopScrollablePanel
{
    private bool _inViewPort = true;

    public OffersPanel() => _onHandleViewportChange = HandleShowEventCoinsBar;

    protected override ShopLayoutData[]? GetLayoutData() => GameDataManager.Instance.Shop?.GetOffersLayout();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show(!_inViewPort);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Show(false);
    }

    private static void Show(bool isShown) => (UIManager.Instance?.TopBar as TopMenuBar)?.ShowEventCoinsTemporary(isShown, immediate: true);

    private void HandleShowEventCoinsBar(bool isInViewport)
    {
        _inViewPort = isInViewport;
        if (this.IsAlive() && SceneObject is { ActiveInHierarchy: true }) Show(!isInViewport);
    }
}
