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

    /// <summary>Drawn behind everything by cameras that clear with the sky.</summary>
    public Material Sky { get; set; } = new() { Name = "sky", Shader = "sky", Color = new(0.56f, 0.82f, 0.97f) };

    /// <summary>Where the air begins to take colour, in units from the camera.</summary>
    public float FogStart { get; set; } = 130;

    /// <summary>Where it has taken all it will.</summary>
    public float FogEnd { get; set; } = 620;

    /// <summary>How much of the far things vanishes in it.</summary>
    public float FogLimit { get; set; } = 0.92f;

    internal Dictionary<string, Vector4> Values => _values;

    public float GetFloat(string name) => _values.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => _values.GetValueOrDefault(name);
    public void Set(string name, float value) => _values[name] = new(value, 0, 0, 0);
    public void Set(string name, Vector4 value) => _values[name] = value;
    public void Set(string name, Color value) => _values[name] = new(value.R, value.G, value.B, value.A);

    /// <summary>What falls on surfaces turned to the sun, and away from it.</summary>
    internal (Vector3 Lit, Vector3 Shaded) Light() => Light(GetVector("_SunColor").AsVector3() * GetFloat("_LightDirect"), GetFloat("_LightAmbient"));

    /// <summary>Shade is violet, never grey.</summary>
    internal static (Vector3 Lit, Vector3 Shaded) Light(Vector3 sun, float ambient)
    {
        var shaded = new Vector3(0.60f, 0.58f, 0.80f) * ambient;
        return (shaded + new Vector3(0.70f, 0.61f, 0.23f) * sun, shaded);
    }

    protected internal override void Attach(Stage stage) { }
}
