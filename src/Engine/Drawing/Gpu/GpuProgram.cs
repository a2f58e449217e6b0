using System.Numerics;
using System.Reflection;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>A compiled shader. Its two halves stand in one file of the Shaders folder, told apart by VERTEX and FRAGMENT.</summary>
internal sealed unsafe class GpuProgram
{
    private readonly GL _gl;
    private readonly Dictionary<string, int> _places = [];
    private readonly Dictionary<string, bool> _isFloat = [];
    private readonly Dictionary<string, int> _units = [];

    public GpuProgram(GL gl, string shader, string switches)
    {
        _gl = gl;
        Id = gl.CreateProgram();
        var text = string.Concat(switches.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => $"#define {name}\n")) + Read("common") + "\n" + Read(shader);
        var vertex = Compile(ShaderType.VertexShader, "VERTEX", text, shader);
        var fragment = Compile(ShaderType.FragmentShader, "FRAGMENT", text, shader);
        gl.LinkProgram(Id);
        if (gl.GetProgram(Id, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException($"shader {shader}: {gl.GetProgramInfoLog(Id)}");
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);

        for (var i = 0u; i < gl.GetProgram(Id, ProgramPropertyARB.ActiveUniforms); i++)
        {
            var name = gl.GetActiveUniform(Id, i, out _, out var type);
            _isFloat[name] = type == UniformType.Float;
            _places[name] = gl.GetUniformLocation(Id, name);
            if (type == UniformType.Sampler2D) _units[name] = name switch { "_MainTex" => 0, "_Letters" => 1, _ => 2 + _units.Count };
        }

        Use();
        Bind("Frame", 0);
        Bind("Bones", 1);
        foreach (var (name, unit) in _units) Set(name, unit);
    }

    public uint Id { get; }

    public static bool Exists(string shader) => Assembly.GetExecutingAssembly().GetManifestResourceInfo(Resource(shader)) != null;

    public void Use() => _gl.UseProgram(Id);

    /// <summary>-1 for a value that it doesn't read.</summary>
    public int Place(string name) => _places.GetValueOrDefault(name, -1);

    public void Set(string name, int value) => _gl.Uniform1(Place(name), value);
    public void Set(string name, float value) => _gl.Uniform1(Place(name), value);
    public void Set(string name, Vector2 value) => _gl.Uniform2(Place(name), value);
    public void Set(string name, Vector3 value) => _gl.Uniform3(Place(name), value);
    public void Set(string name, Vector4 value) => _gl.Uniform4(Place(name), value);
    public void Set(string name, in Matrix4x4 value)
    {
        fixed (Matrix4x4* p = &value) _gl.UniformMatrix4(Place(name), 1, false, (float*)p);
    }

    /// <summary>Where the shader looks for a texture. -1 if it reads none of this name.</summary>
    public int UnitOf(string texture) => _units.GetValueOrDefault(texture, -1);

    /// <summary>A value of a material or of the world: the shader decides how much of it it reads.</summary>
    public void SetAny(string name, Vector4 value)
    {
        if (!_isFloat.TryGetValue(name, out var isFloat)) return;
        if (isFloat) Set(name, value.X);
        else Set(name, value);
    }

    private void Bind(string block, uint point)
    {
        var index = _gl.GetUniformBlockIndex(Id, block);
        if (index != uint.MaxValue) _gl.UniformBlockBinding(Id, index, point);
    }

    private uint Compile(ShaderType type, string half, string text, string shader)
    {
        var id = _gl.CreateShader(type);
        _gl.ShaderSource(id, $"#version 330 core\n#define {half}\n{text}");
        _gl.CompileShader(id);
        if (_gl.GetShader(id, ShaderParameterName.CompileStatus) == 0) throw new InvalidOperationException($"shader {shader}, {half}: {_gl.GetShaderInfoLog(id)}");
        _gl.AttachShader(Id, id);
        return id;
    }

    private static string Resource(string shader) => $"Shaders/{shader}.glsl";

    private static string Read(string shader)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(Resource(shader)) ?? throw new InvalidOperationException($"there is no shader '{shader}'");
        return new StreamReader(stream).ReadToEnd();
    }
}

/// <summary>The shader that a material of this version is drawn with.</summary>
internal readonly record struct ReadyProgram(Graphics Owner, GpuProgram Program, int Version);
