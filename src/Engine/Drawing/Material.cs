using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>How a surface is drawn: a shader by name, and the values it reads by name. Shared until <see cref="Clone()"/>.</summary>
public sealed class Material : DataAsset
{
    /// <summary>From this queue on things are see-through: drawn from far to near, hiding nothing.</summary>
    public const int SeeThrough = 2500;

    private static int _lastBatch;
    private bool _sharesBatch;

    /// <summary>What content sets by name. Code uses the methods below.</summary>
    [Authored] private List<MaterialValue> _settings = [];
    [Authored] private List<string> _switches = [];

    /// <summary><c>world</c> for models; <c>swatches</c>, cheaper, for those painted from an atlas of plain gradients; <c>unlit</c>; <c>backdrop</c>; <c>depth</c>, which only hides; <c>facing</c> for particles and trails; <c>shine</c> and <c>tint</c> for flat pictures.</summary>
    [Authored] public string Shader { get; set { field = value; Change(); } } = "world";
    [Authored]
    public Texture? Texture
    {
        get;
        set
        {
            field = value;
            value?.Expect();
            Change();
        }
    }

    /// <summary>Moves the texture over the surface. It may grow for ever.</summary>
    [Authored] public Vector2 TextureOffset { get; set; }
    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Drawn from low to high: 1000 backdrop, 2000 solid, 3000 see-through.</summary>
    [Authored] public int Queue { get; set { field = value; Change(); } } = 2000;

    /// <summary>Whether a renderer made this copy for itself.</summary>
    public bool IsInstance { get; internal init; }

    /// <summary>Equal for materials that differ in nothing but colour, offset and displacement: such surfaces go out together.</summary>
    internal int Batch { get; private set; } = Interlocked.Increment(ref _lastBatch);
    internal int Version { get; private set; }

    /// <summary>The shader as last compiled for it, for still and for moving bones.</summary>
    internal ReadyProgram Program { get; set; }
    internal ReadyProgram SkinnedProgram { get; set; }

    internal bool IsSeeThrough => Queue >= SeeThrough || Shader == "depth";

    /// <summary>How far surfaces are moved along their own z, as trains are.</summary>
    internal float Displacement { get; private set; }
    internal Dictionary<string, Vector4> Values { get; } = [];
    internal Dictionary<string, Texture?> Textures { get; } = [];
    internal HashSet<string> Keywords { get; } = [];

    /// <summary>The keywords in one text, sorted.</summary>
    internal string Switches { get; private set; } = "";

    public float GetFloat(string name) => GetVector(name).X;

    public Vector4 GetVector(string name) => name switch
    {
        "_Color" => new(Color.R, Color.G, Color.B, Color.A),
        "_Displacement" => new(Displacement, 0, 0, 0),
        _ => Values.GetValueOrDefault(name),
    };

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        if (name == "_Color") Color = new(value.X, value.Y, value.Z, value.W);
        else if (name == "_Displacement") Displacement = value.X;
        else if (!Values.TryGetValue(name, out var old) || old != value)
        {
            Values[name] = value;
            Change();
        }
    }

    public void Set(string name, Texture? texture)
    {
        if (name == "_MainTex") Texture = texture;
        else Textures[name] = texture;
        Change();
    }

    public void SetKeyword(string keyword, bool on)
    {
        if (!(on ? Keywords.Add(keyword) : Keywords.Remove(keyword))) return;
        Switches = string.Join(' ', Keywords.Order());
        Change();
    }

    /// <summary>A material of one's own, with the same values.</summary>
    public Material Clone() => Clone(false);

    internal Material Clone(bool isInstance)
    {
        var clone = new Material
        {
            Name = Name,
            Shader = Shader,
            Texture = Texture,
            TextureOffset = TextureOffset,
            Color = Color,
            Queue = Queue,
            IsInstance = isInstance,
            Displacement = Displacement,
            Switches = Switches
        };
        foreach (var (name, value) in Values) clone.Values[name] = value;
        foreach (var (name, texture) in Textures) clone.Textures[name] = texture;
        clone.Keywords.UnionWith(Keywords);
        clone.Batch = Batch;
        clone._sharesBatch = _sharesBatch = true;
        return clone;
    }

    protected internal override void OnLoaded()
    {
        foreach (var setting in _settings) Set(setting.Name, setting.Value);
        foreach (var keyword in _switches) SetKeyword(keyword, true);
        Change();
    }

    private void Change()
    {
        Version++;
        if (!_sharesBatch) return;
        _sharesBatch = false;
        Batch = Interlocked.Increment(ref _lastBatch);
    }
}
