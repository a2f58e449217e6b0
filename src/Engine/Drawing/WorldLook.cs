using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>Values that every shader can read by name: the light, the bend of the world, what a theme adds. They outlive scenes.</summary>
public sealed class WorldLook : StagePart
{
    private readonly Dictionary<string, Vector4> _values = new()
    {
        ["_BendX"] = default,
        ["_BendY"] = new(-1 / 5200f, 0, 0, 0),
        ["_LightDirection"] = new(-0.45f, 0.74f, -0.50f, 0),
        ["_LightAmbient"] = new(1, 0, 0, 0),
        ["_LightDirect"] = new(1, 0, 0, 0),
        ["_SunColor"] = Vector4.One,
    };

    /// <summary>The colour of the far air, and of the sky at the horizon.</summary>
    public Color FogColor { get; set; } = new(0.81f, 0.94f, 0.97f);

    /// <summary>Where the air begins to take colour, in units from the camera.</summary>
    public float FogStart { get; set; } = 130;

    /// <summary>Where it has taken all it will.</summary>
    public float FogEnd { get; set; } = 620;

    /// <summary>How much of the far things vanishes in it.</summary>
    public float FogLimit { get; set; } = 0.92f;

    internal IReadOnlyDictionary<string, Vector4> Values => _values;

    public float GetFloat(string name) => _values.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => _values.GetValueOrDefault(name);
    public void Set(string name, float value) => _values[name] = new(value, 0, 0, 0);
    public void Set(string name, Vector4 value) => _values[name] = value;
    public void Set(string name, Color value) => _values[name] = new(value.R, value.G, value.B, value.A);

    protected internal override void Attach(Stage stage) { }
}
