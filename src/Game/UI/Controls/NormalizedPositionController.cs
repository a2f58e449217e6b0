using MAVRO.Base.Logging;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Places a panel right below a canvas in widths and heights of it: (1, 0) is one canvas to the right of where it rests.</summary>
[Order(1)] // after the propagators that write to it
public sealed class NormalizedPositionController : Component
{
    private Rect? _canvasRectTransform;
    private float _xPositionNormalizedLastFrame, _yPositionNormalizedLastFrame;

    [Authored] public float XPositionNormalized { get; set; }
    [Authored] public float YPositionNormalized { get; set; }

    protected override void OnCreated()
    {
        if (SceneObject.Parent?.Get<Canvas>() is { } canvas) _canvasRectTransform = canvas.Rect;
        else AppLegacyLoggers.Instance.UI.Error("NormalizedPositionController is expected to be placed on the child of a canvas! This must be addressed for position related animations to function.");
    }

    protected override void OnLateUpdate()
    {
        if (_canvasRectTransform == null || (XPositionNormalized == _xPositionNormalizedLastFrame && YPositionNormalized == _yPositionNormalizedLastFrame)) return;
        var size = _canvasRectTransform.SizeDelta;
        Transform.LocalPosition = new(size.X * XPositionNormalized, size.Y * YPositionNormalized, Transform.LocalPosition.Z);
        (_xPositionNormalizedLastFrame, _yPositionNormalizedLastFrame) = (XPositionNormalized, YPositionNormalized);
    }
}
