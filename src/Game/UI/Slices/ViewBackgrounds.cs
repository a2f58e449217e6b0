using MAVRO.Engine.Drawing;
using MAVRO.UI.Navigation;

namespace MAVRO.UI.Slices;

/// <summary>A layer behind a view, with cameras of its own.</summary>
public class BaseViewBackground : Component
{
    [Authored] private List<Camera> _cameras = [];
    [Authored] private SceneObject _root;

    public virtual int CameraCount => _cameras.Count;

    /// <summary>The depth of its first camera, -1 while it is hidden.</summary>
    public virtual int Depth { get; set; } = -1;

    public virtual void ShowAtDepth(int depth)
    {
        for (var i = 0; i < _cameras.Count; i++) _cameras[i].Depth = depth + i;
        Depth = depth;
        _root.Active = true;
    }

    public virtual void Hide()
    {
        Depth = -1;
        _root.Active = false;
    }
}

/// <summary>Dims what lies behind a popup.</summary>
public sealed class ViewBackgroundController : Component
{
    [Authored] private BaseViewBackground _popupBackground;

    private BaseViewBackground? _displayedBackground;

    /// <summary>Whether the view gets one.</summary>
    public bool PrepareBackgroundForView(ViewConfig view)
    {
        _displayedBackground?.Hide();
        _displayedBackground = view.Occlusion == ViewOcclusion.Popup ? _popupBackground : null;
        return _displayedBackground != null;
    }

    /// <summary>How many depths it took.</summary>
    public int UpdateBackgroundDepth(int depth)
    {
        if (_displayedBackground == null) return 0;
        _displayedBackground.ShowAtDepth(depth);
        return _displayedBackground.CameraCount;
    }
}
