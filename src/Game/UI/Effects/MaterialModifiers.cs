using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>Lets a shine run over an image. Give each image a material of its own, or all shine together.</summary>
public sealed class UIShineMaterialModifier : Component
{
    private const string MaskProgress = "_MaskProgress";

    [Authored] private float _progress;
    [Authored] private bool _runInUpdate;

    private float _prevProgress;

    [Authored] public Material? Material { get; set; }
    [Authored] public Image? Image { get; set; }

    public void SetProgress(float value)
    {
        _progress = value;
        Material?.Set(MaskProgress, value);
    }

    protected override void OnCreated()
    {
        _prevProgress = _progress;
        if (Image.IsAlive() || (Image = SceneObject.Get<Image>()) == null) return;
        Material = Image.Material;
    }

    protected override void OnUpdate()
    {
        if (!_runInUpdate || _progress == _prevProgress) return;
        _prevProgress = _progress;
        Material?.Set(MaskProgress, _progress);
    }
}

/// <summary>Covers what a material draws with its colour, as far as an animation says.</summary>
public sealed class UiOverrideColorModifier : Component
{
    private const string Multiplier = "_Multiplier";

    private float _lastIntensity;

    [Authored] public Material? Material { get; set; }
    [Authored] public float OverrideIntensity { get; set; }

    public void ResetOverride() => Material?.Set(Multiplier, 0f);

    protected override void OnUpdate()
    {
        if (MathF.Abs(OverrideIntensity - _lastIntensity) < 1e-6f) return;
        _lastIntensity = OverrideIntensity;
        Material?.Set(Multiplier, OverrideIntensity);
    }
}

/// <summary>Turns an object about itself for ever, also while the game stands still.</summary>
public sealed class UIRotate : Component
{
    [Authored] private float _degreesPerSecond = 50;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(_degreesPerSecond * VantorTime.unscaledDeltaTime));
}
