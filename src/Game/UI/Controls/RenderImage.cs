using MAVRO.Base.Geometry;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Shows a model as a picture of the UI: always, or for some frames after each change.</summary>
public class RenderImage : RawImage
{
    public const int RenderFrameCountTolerance = 20, MaxResolution = 512;

    [Authored] private Camera? _camera;
    [Authored] private SceneObject? _target;
    [Authored] private bool _setDirtyOnEnable = true, _renderOneFrame;

    /// <summary>The largest width and height of the picture. 0 0: none but the usual.</summary>
    [Authored] private Vector2 _forceResolution;

    private RenderTexture? _renderTexture;
    private ModelPicture? _picture;
    private int _renderOneFrameCount;
    private bool _isDirty;

    public Camera? Camera
    {
        get => _camera;
        set
        {
            if (_camera == value) return;
            _camera = value;
            SetDirty();
        }
    }

    public SceneObject? Target
    {
        get => _target;
        set
        {
            _target = value;
            SetDirty();
        }
    }

    /// <summary>Draws only after changes.</summary>
    public bool RenderOneFrame
    {
        set
        {
            _renderOneFrame = value;
            SetDirty();
        }
    }

    /// <summary>Of the picture: a power of two on each side.</summary>
    public (int Width, int Height) Resolution
    {
        get
        {
            var (width, height) = ((int)Rect.Width, (int)Rect.Height);
            if (_forceResolution is { X: >= 1, Y: >= 1 })
                (width, height) = (Math.Min((int)_forceResolution.X, width), Math.Min((int)_forceResolution.Y, height));
            return (Math.Min(MathUtils.NearestPowerOf2(width), MaxResolution), Math.Min(MathUtils.NearestPowerOf2(height), MaxResolution));
        }
    }

    /// <summary>Has the model drawn anew.</summary>
    public void SetDirty()
    {
        Detach();
        (_isDirty, _renderOneFrameCount) = (true, 0);
    }

    protected virtual void OnInnerDestroy() { }

    protected override void OnEnabled()
    {
        Listen(Stage.Current.Part<Scenery>().PicturesLost, SetDirty);
        if (_setDirtyOnEnable) SetDirty();
        else _isDirty = true; // its texture went when it was switched off
    }

    protected override void OnLateUpdate()
    {
        if (_isDirty && Rect.Width >= 1) Attach(); // not before layout has given it a size
        else if (_picture != null && _renderOneFrame && ++_renderOneFrameCount > RenderFrameCountTolerance) Detach();
    }

    protected override void OnDisabled()
    {
        Detach();
        _renderTexture?.Release();
        Texture = _renderTexture = null;
    }

    protected override void OnDestroyed()
    {
        Detach();
        OnInnerDestroy();
    }

    private void Attach()
    {
        _isDirty = false;
        var scenery = Stage.Current.Part<Scenery>();
        if (!_target.IsAlive() || (_camera.OrNull() ?? scenery.MainCamera) is not { } camera) return;
        var (width, height) = Resolution;
        if (_renderTexture == null || (_renderTexture.Width != width && _renderTexture.Height != height))
        {
            _renderTexture?.Release();
            Texture = _renderTexture = new RenderTexture(width, height);
        }
        _picture = new(camera, _target, _renderTexture, Rect.Width / Math.Max(Rect.Height, 1));
        scenery.Add(_picture);
    }

    /// <summary>The last picture stays.</summary>
    private void Detach()
    {
        if (_picture != null) Stage.Current.Part<Scenery>().Remove(_picture);
        _picture = null;
    }
}
