using MAVRO.UI.Navigation;

namespace MAVRO.UI.Slices;

/// <summary>What lies above the screens that want it, as far as the screens care.</summary>
public abstract class AbstractTopBar : Component
{
    public abstract void Show(TopBarElementsVisibility elementsVisibility);
    public abstract void Hide();

    /// <summary>Gives its cameras depths from this one on, and says how many they are.</summary>
    public abstract int SetRenderingDepth(int depth);
}
