using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>How a surface is drawn: a shader by name, and the values it reads by name. Shared until <see cref="Clone"/>.</summary>
public sealed class Material : DataAsset
{
    private readonly Dictionary<string, Vector4> _values = [];
    private readonly Dictionary<string, Texture?> _textures = [];
    private readonly HashSet<string> _keywords = [];

    [Authored] public string Shader { get; set; } = "world";
    [Authored] public Texture? Texture { get; set; }

    /// <summary>Moves the texture over the surface.</summary>
    [Authored] public Vector2 TextureOffset { get; set; }
    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Drawn from low to high: 1000 backdrop, 2000 solid, 3000 see-through.</summary>
    [Authored] public int Queue { get; set; } = 2000;

    /// <summary>Counts changes made by the setters below, so that equal materials can be told apart cheaply.</summary>
    internal int Version { get; private set; }
    internal Dictionary<string, Vector4> Values => _values;
    internal Dictionary<string, Texture?> Textures => _textures;
    internal HashSet<string> Keywords => _keywords;

    public float GetFloat(string name) => _values.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => _values.GetValueOrDefault(name);
    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        _values[name] = value;
        Version++;
    }

    public void Set(string name, Texture? texture)
    {
        _textures[name] = texture;
        Version++;
    }

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword)) Version++;
    }

    /// <summary>A material of one's own, with the same values.</summary>
    public Material Clone()
    {
        var clone = new Material { Name = Name, Shader = Shader, Texture = Texture, TextureOffset = TextureOffset, Color = Color, Queue = Queue };
        foreach (var (name, value) in _values) clone._values[name] = value;
        foreach (var (name, texture) in _textures) clone._textures[name] = texture;
        clone._keywords.UnionWith(_keywords);
        return clone;
    }
}
