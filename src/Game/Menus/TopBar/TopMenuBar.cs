using MAVRO.Engine.Drawing;

namespace MAVRO.Menus.TopBar;

/// <summary>The parts of the top bar.</summary>
[Flags]
public enum TopBarElementsVisibility { ShowSettings = 1, ShowCurrencies = 2, ShowEventCoins = 4, ShowMultiplier = 8 }

/// <summary>What the player owns, above the screens that want it.</summary>
public class TopMenuBar : Component
{
    [Authored] private List<Camera> _cameraList = [];

    public virtual void Show(TopBarElementsVisibility elements) => SceneObject.Active = true;

    public virtual void Hide() => SceneObject.Active = false;

    /// <summary>Gives its cameras depths from this one on, and says how many they are.</summary>
    public int SetRenderingDepth(int depth)
    {
        foreach (var camera in _cameraList) camera.Depth = depth++;
        return _cameraList.Count;
    }
}
