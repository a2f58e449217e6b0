using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Passes a value that a transition moves on to other objects.</summary>
public abstract class RootPropagator : Component;

/// <summary>Copies its value to its members after all updates and tweens of a frame, if it has changed.</summary>
public abstract class BasePropagator<T> : RootPropagator where T : Component
{
    [Authored] protected T[] _members = [];

    protected abstract bool HasPropertiesChanged { get; }

    protected abstract void Sync();

    protected override void OnStarted()
    {
        if (_members.Length > 0) Sync();
    }

    protected override void OnLateUpdate()
    {
        if (_members.Length > 0 && HasPropertiesChanged) Sync();
    }
}

/// <summary>Fades its members together.</summary>
public sealed class AlphaPropagator : BasePropagator<CanvasGroup>
{
    private const float Snap = 0.01f;
    private float _lastFrameAlpha;

    [Authored] public float Alpha { get; set; } = 1;

    protected override bool HasPropertiesChanged => Alpha != _lastFrameAlpha;

    /// <summary>What is all but invisible, or all but there, is so.</summary>
    protected override void Sync()
    {
        var rounded = MathF.Round(Alpha);
        if (MathF.Abs(rounded - Alpha) < Snap) Alpha = rounded;
        foreach (var member in _members)
            if (member.IsAlive()) member.Alpha = Alpha;
        _lastFrameAlpha = Alpha;
    }
}

/// <summary>Turns and scales its members like its own object.</summary>
public sealed class ScaleRotationPropagator : BasePropagator<Rect>
{
    private Vector3 _lastFrameLocalScale;
    private Quaternion _lastFrameRotation;

    protected override bool HasPropertiesChanged =>
        Vector3.DistanceSquared(Transform.LocalScale, _lastFrameLocalScale) > 1e-10f ||
        MathF.Abs(Quaternion.Dot(Transform.Rotation, _lastFrameRotation)) < 1 - 1e-6f;

    protected override void Sync()
    {
        foreach (var member in _members)
        {
            if (!member.IsAlive()) continue;
            member.LocalScale = Transform.LocalScale;
            member.Rotation = Transform.Rotation;
        }
        (_lastFrameLocalScale, _lastFrameRotation) = (Transform.LocalScale, Transform.Rotation);
    }
}

/// <summary>Moves its members by widths and heights of the canvas.</summary>
public sealed class NormalizedPositionPropagator : BasePropagator<NormalizedPositionController>
{
    private float _lastFrameXPositionNormalized, _lastFrameYPositionNormalized;

    [Authored] public float XPositionNormalized { get; set; }
    [Authored] public float YPositionNormalized { get; set; }

    protected override bool HasPropertiesChanged => XPositionNormalized != _lastFrameXPositionNormalized || YPositionNormalized != _lastFrameYPositionNormalized;

    protected override void Sync()
    {
        foreach (var member in _members)
            if (member.IsAlive()) (member.XPositionNormalized, member.YPositionNormalized) = (XPositionNormalized, YPositionNormalized);
        (_lastFrameXPositionNormalized, _lastFrameYPositionNormalized) = (XPositionNormalized, YPositionNormalized);
    }
}
