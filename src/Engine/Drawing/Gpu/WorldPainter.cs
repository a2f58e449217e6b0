using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>Draws the meshes that a camera sees: solid things from near to far, then see-through ones from far to near.</summary>
internal sealed unsafe class WorldPainter(Graphics graphics)
{
    private const int MostBones = 64, RowsABone = 3, SolidQueue = 2000, PicturesKept = 1000, UsualGroups = 1024, UsualInstances = 2048;

    /// <summary>A finer screen shows the same forms more smoothly, not more of them, and a wide one shows more of the street in simpler forms: a frame costs the same everywhere.</summary>
    private const float FinestHeight = 960;

    private const string ShadowSwitches = "SHADOW SKINNED";

    private static readonly Mesh _dot = new() { Positions = new Vector3[3], Triangles = [[0, 1, 2]] };
    private static readonly WorldLook _anyLook = new();

    /// <summary>What the home screen is made of, then what comes in runs.</summary>
    private static readonly (Material, bool IsSkinned)[] _usual =
    [
        (With("sky"), false), (With("world"), true), (With("swatches"), true), (With("shadow"), true), (With("swatches"), false), (With("swatches", "CLEARS"), false),
        (With("unlit", "CLEARS", "IN_A_LANE"), false), (new() { Shader = "unlit", Queue = 3000 }, false), (With("facing"), false), (With("unlit"), false), (With("world"), false),
    ];

    private readonly FacingPainter _facing = new(graphics);
    private readonly Dictionary<(Mesh, int, int, bool, SkinnedRenderer?), DrawGroup> _groups = new(UsualGroups);
    private readonly Stack<DrawGroup> _spareGroups = new(Enumerable.Range(0, UsualGroups).Select(_ => new DrawGroup()));
    private readonly List<Patch> _patches = new(256);
    private readonly List<DrawGroup> _seen = new(UsualGroups);
    private readonly List<(DrawGroup Group, int Index, Instance Instance)> _unsorted = new(UsualInstances);
    private readonly Vector4[] _bones = new Vector4[MostBones * RowsABone];
    private readonly uint _instanceBuffer = graphics.Gl.GenBuffer();
    private readonly uint _frameBuffer = MakeBlock(graphics.Gl, 0, sizeof(FrameValues)), _boneBuffer = MakeBlock(graphics.Gl, 1, MostBones * RowsABone * sizeof(Vector4));
    private readonly uint _nothing = graphics.Gl.GenVertexArray();
    private Instance[] _instances = new Instance[UsualInstances];
    private int _drawn;
    private float _height;

    /// <param name="subject">Only what is below it, on whatever layer. None: all that the camera shows.</param>
    /// <param name="height">Of the picture, in pixels.</param>
    public void Draw(Stage stage, Camera camera, float aspect, float height, SceneObject? subject = null)
    {
        _height = Math.Min(height, FinestHeight / MathF.Sqrt(Math.Max(aspect, 1)));
        var (scenery, look) = (stage.Part<Scenery>(), stage.Part<WorldLook>());
        var sight = new Sight(camera, look, aspect);
        foreach (var group in _seen) group.Clear();
        _seen.Clear();
        _unsorted.Clear();
        foreach (var renderer in scenery.Renderers)
            if (subject == null ? (renderer.SceneObject.Layer.Mask & camera.LayerMask) != 0 : IsBelow(renderer.SceneObject, subject)) Add(renderer, sight);
        if (subject == null)
            foreach (var passing in scenery.Passing)
                if ((passing.Camera == null || passing.Camera == camera) && (passing.Layer.Mask & camera.LayerMask) != 0) Add(passing, sight);
        _seen.Sort(static (a, b) => Order(a).CompareTo(Order(b)));

        SendFrame(camera, aspect, subject != null || camera.HasLamp, sight, look, stage.Clock.Time);
        SendInstances();
        Paint(look, scenery.SunShadows, subject == null && camera.Clear == CameraClear.Sky, sight);
        if (subject == null) _facing.Draw(scenery.Facing, camera.LayerMask, sight, over: false);
        if (++_drawn % PicturesKept == 0) Forget();
    }

    /// <summary>Effects over the flat pictures of the camera that was drawn last.</summary>
    public void DrawOver(Stage stage, Camera camera)
    {
        var effects = stage.Part<Scenery>().Facing;
        if (effects.Exists(static effect => effect.OverPictures)) _facing.Draw(effects, camera.LayerMask, new(camera, stage.Part<WorldLook>(), camera.Aspect), over: true);
    }

    /// <summary>Draws nothing with one of the usual shaders: made ready in the first frames, none is waited for in the middle of a run.</summary>
    /// <returns>Whether there are more.</returns>
    public bool Prime(int step)
    {
        if (step >= _usual.Length) return false;
        var (material, isSkinned) = _usual[step];
        graphics.Gl.Enable(EnableCap.DepthTest);
        graphics.Gl.DepthFunc(DepthFunction.Lequal); // all as it will be, or some drivers compile anew
        graphics.Gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        if (material.Shader == "facing")
        {
            _facing.Prime(material);
            return true;
        }
        if (material.Shader == "sky")
        {
            PaintSky(material, default);
            if (graphics.IsSoftware) Wear();
            graphics.Gl.DepthMask(true);
            return true;
        }
        if (material.Shader == "shadow") DressShadow(default, default);
        else Dress(_anyLook, material, isSkinned);
        graphics.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instanceBuffer);
        graphics.Gl.BufferData<Instance>(BufferTargetARB.ArrayBuffer, [default], BufferUsageARB.StreamDraw);
        graphics.CopyOf(_dot).Draw(0, _instanceBuffer, 0, 1);
        graphics.Gl.Disable(EnableCap.StencilTest);
        graphics.Gl.DepthMask(true);
        return true;
    }

    /// <summary>Changes the layout of meshes as often as drivers without a card count. The sky's shader, which reads none of it, costs nothing.</summary>
    private void Wear()
    {
        const int changes = 8;
        graphics.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instanceBuffer);
        graphics.Gl.BufferData<Instance>(BufferTargetARB.ArrayBuffer, _instances.AsSpan(0, changes), BufferUsageARB.StreamDraw);
        for (var i = 0; i < changes; i++) graphics.CopyOf(_dot).Draw(0, _instanceBuffer, i, 1);
    }

    /// <summary>Empty, but there: shaders are made ready, and flat pictures drawn, before any camera has values for them.</summary>
    private static uint MakeBlock(GL gl, uint place, int size)
    {
        var buffer = gl.GenBuffer();
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, place, buffer);
        gl.BufferData<byte>(BufferTargetARB.UniformBuffer, new byte[size], BufferUsageARB.StreamDraw);
        return buffer;
    }

    private static Material With(string shader, params ReadOnlySpan<string> keywords)
    {
        var material = new Material { Shader = shader };
        foreach (var keyword in keywords) material.SetKeyword(keyword, true);
        return material;
    }

    private static bool IsBelow(SceneObject? o, SceneObject top)
    {
        while (o != null && o != top) o = o.Parent;
        return o != null;
    }

    private static bool ShowsBacks(Material material) => material.Values.ContainsKey("_CullMode");

    private static (int, float) Order(DrawGroup group) => (group.Material.Queue, group.Material.Queue < Material.SeeThrough ? group.Nearest : -group.Nearest);

    private void Add(Renderer renderer, in Sight sight)
    {
        if (renderer.Mesh is not { IsDead: false } mesh) return;
        var placement = Placement.Of(renderer.Transform);
        var shown = placement;
        if (renderer.MaterialOf(0) is { Displacement: not 0 } moved) shown.Advance(moved.Displacement);
        var (center, radius) = renderer.Sphere(shown);
        if (!sight.Sees(center, radius, out var depth) || depth < renderer.Range.X || depth >= renderer.Range.Y) return;
        if (renderer is not SkinnedRenderer && !sight.Sees(shown, mesh.Bounds, out radius)) return;

        if (depth >= renderer.FarFrom && renderer.FarMesh is { IsDead: false } far) mesh = far;
        if (!sight.IsFlat) mesh = FarMesh.For(mesh, (depth - radius) * sight.Reach.Y * 2 / _height / placement.Stretch / renderer.Fineness);
        var isMirrored = placement.IsMirrored;
        var skinned = mesh.Skin != null ? renderer as SkinnedRenderer : null;
        for (var part = 0; part < mesh.Triangles.Length; part++)
        {
            if (renderer.MaterialOf(part) is not { } material) continue;
            ref var group = ref renderer.Groups[part % KeptGroups.Length];
            if (group == null || !group.Fits(this, mesh, part, material.Batch, isMirrored, skinned))
                group = GroupFor(mesh, part, material.Batch, isMirrored, skinned);
            if (group.Count == 0) _seen.Add(group);
            _unsorted.Add((group, group.Add(material, depth - radius), new(placement, material)));
        }
    }

    private void Add(in PassingMesh passing, in Sight sight)
    {
        var placement = Placement.Of(passing.Place);
        if (!sight.Sees(placement, passing.Mesh.Bounds, out _)) return;
        var group = GroupFor(passing.Mesh, passing.Part, passing.Material.Batch, placement.IsMirrored, skinned: null);
        if (group.Count == 0) _seen.Add(group);
        var middle = placement.Apply((passing.Mesh.Bounds.Min + passing.Mesh.Bounds.Max) / 2);
        _unsorted.Add((group, group.Add(passing.Material, Vector3.Dot(middle - sight.Eye, sight.Ahead)), new(placement, passing.Material)));
    }

    private DrawGroup GroupFor(Mesh mesh, int part, int batch, bool isMirrored, SkinnedRenderer? skinned)
    {
        var key = (mesh, part, batch, isMirrored, skinned);
        if (_groups.TryGetValue(key, out var known)) return known;
        var group = _spareGroups.TryPop(out var spare) ? spare : new();
        _groups[key] = group.For(this, mesh, part, batch, isMirrored, skinned);
        return group;
    }

    /// <summary>What went out of use must not keep meshes in memory.</summary>
    private void Forget()
    {
        foreach (var (key, group) in _groups)
        {
            if (!group.IsRecent)
            {
                _groups.Remove(key);
                group.Release();
                _spareGroups.Push(group);
            }
            group.IsRecent = false;
        }
    }

    private void SendFrame(Camera camera, float aspect, bool hasLamp, in Sight sight, WorldLook look, double time)
    {
        var (lit, shaded) = hasLamp ? WorldLook.Light(Vector3.One, 1.1f) : look.Light();
        var sun = hasLamp ? sight.Up * 0.7f - sight.Right * 0.5f - sight.Ahead * 0.75f : Turned(look.GetVector("_LightDirection").AsVector3(), sight.Ahead);
        var fog = look.FogColor;
        var reach = Math.Max(look.FogEnd - look.FogStart, 0.01f);
        var frame = new FrameValues
        {
            ViewProjection = (camera.View with { Translation = default }) * camera.ProjectionTo(aspect),
            Eye = new(sight.Eye, (float)(time % 3600)),
            Ahead = new(sight.Ahead, 0),
            Bend = new(sight.Bend, 0, 0),
            Fog = new(fog.R * fog.R, fog.G * fog.G, fog.B * fog.B, camera.Fog ? look.FogLimit : 0),
            FogRange = new(look.FogStart, 1 / reach, 0, 0),
            Sun = new(Vector3.Normalize(sun), 0),
            Lit = new(lit, 0),
            Shaded = new(shaded, 0),
        };
        var gl = graphics.Gl;
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, _frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), &frame, BufferUsageARB.StreamDraw);
    }

    private void PaintSky(Material sky, in Sight sight)
    {
        var gl = graphics.Gl;
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        var program = graphics.ProgramFor(sky, false);
        program.Use();
        graphics.Apply(program, sky);
        graphics.Bind(0, sky.Texture);
        program.Set("_Right", sight.Right * sight.Reach.X);
        program.Set("_Up", sight.Up * sight.Reach.Y);
        gl.BindVertexArray(_nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>The sun goes with whoever looks: measured for the run, it would leave all faces dark when the camera turns round to them.</summary>
    private static Vector3 Turned(Vector3 sun, Vector3 ahead)
    {
        var flat = new Vector2(ahead.X, ahead.Z);
        if (flat.LengthSquared() < 1e-4f) return sun;
        flat = Vector2.Normalize(flat);
        return new(sun.X * flat.Y + sun.Z * flat.X, sun.Y, sun.Z * flat.Y - sun.X * flat.X);
    }

    private void SendInstances()
    {
        var count = 0;
        foreach (var group in _seen)
        {
            group.First = count;
            count += group.Count;
        }
        if (count > _instances.Length) _instances = new Instance[_unsorted.Capacity];
        foreach (ref var one in CollectionsMarshal.AsSpan(_unsorted)) _instances[one.Group.First + one.Index] = one.Instance;
        graphics.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instanceBuffer);
        graphics.Gl.BufferData<Instance>(BufferTargetARB.ArrayBuffer, _instances.AsSpan(0, count), BufferUsageARB.StreamDraw);
    }

    /// <summary>The sky comes before what lets it through, but after solid things: most of it is hidden.</summary>
    private void Paint(WorldLook look, List<SunShadow> shadows, bool withSky, in Sight sight)
    {
        var gl = graphics.Gl;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Material? last = null;
        var withShadows = true;
        foreach (var group in _seen)
        {
            var material = group.Material;
            if (withShadows && material.IsSeeThrough)
            {
                PaintShadows(shadows);
                (withShadows, last) = (false, null);
            }
            if (withSky && (material.Queue < SolidQueue || material.IsSeeThrough))
            {
                PaintSky(look.Sky, sight);
                (withSky, last) = (false, null);
            }
            if (last != material || group.Skinned != null) Dress(look, material, group.Skinned != null);
            last = group.Skinned == null ? material : null;
            gl.FrontFace(group.IsMirrored ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
            if (group.Mesh.Patches?[group.Part] is { Length: > 0 } patches && !material.Keywords.Contains("GROWS")) PaintPatches(group, patches, sight);
            else CopyOf(group).Draw(group.Part, _instanceBuffer, group.First, group.Count);
        }
        if (withShadows) PaintShadows(shadows);
        gl.DepthMask(true);
        if (withSky) PaintSky(look.Sky, sight);
    }

    /// <summary>Large things go one by one, each with what can be seen of it.</summary>
    private void PaintPatches(DrawGroup group, Patch[] patches, in Sight sight)
    {
        var (copy, showsBacks) = (CopyOf(group), ShowsBacks(group.Material));
        for (var instance = group.First; instance < group.First + group.Count; instance++)
        {
            ref readonly var placement = ref _instances[instance].Placement;
            var eye = sight.EyeFor(placement, group.Mesh.Bounds);
            _patches.Clear();
            foreach (ref readonly var patch in patches.AsSpan())
                if ((showsBacks || !patch.IsTurnedFrom(eye)) && sight.Sees(placement, patch.Bounds, out _)) _patches.Add(patch);
            copy.Draw(group.Part, _instanceBuffer, instance, _patches);
        }
    }

    /// <summary>On solid things, under see-through ones. The stencil keeps a limb before a body from darkening twice.</summary>
    private void PaintShadows(List<SunShadow> shadows)
    {
        var gl = graphics.Gl;
        foreach (var shadow in shadows)
        {
            var thrower = shadow.Of.OrNull() ?? shadow.SceneObject.Parent!;
            foreach (var group in _seen)
            {
                if (group.Skinned is not { } skinned || group.Material.IsSeeThrough || !IsBelow(skinned.SceneObject, thrower)) continue;
                DressShadow(shadow.Transform.Position.Y, shadow.Color);
                SendBones(skinned);
                graphics.CopyOf(FarMesh.ForShadow(group.Mesh)).Draw(group.Part, _instanceBuffer, group.First, group.Count);
            }
        }
        gl.Disable(EnableCap.StencilTest);
    }

    private void DressShadow(float ground, Color color)
    {
        var gl = graphics.Gl;
        var program = graphics.Program("world", ShadowSwitches);
        program.Use();
        program.Set("_Ground", ground);
        program.Set("_Shade", new Vector4(color.R, color.G, color.B, color.A));
        gl.Enable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(StencilFunction.Notequal, 1, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    private void Dress(WorldLook look, Material material, bool isSkinned)
    {
        var program = graphics.ProgramFor(material, isSkinned);
        program.Use();
        foreach (var (name, value) in look.Values) program.SetAny(name, value);
        graphics.Apply(program, material);
        graphics.Bind(0, material.Texture);
        Switch(EnableCap.Blend, material.IsSeeThrough);
        Switch(EnableCap.CullFace, !ShowsBacks(material));
        graphics.Gl.DepthMask(material.Values.TryGetValue("_ZWrite", out var writes) ? writes.X != 0 : !material.IsSeeThrough);
    }

    private GpuMesh CopyOf(DrawGroup group)
    {
        var mesh = group.Mesh;
        if (group.Skinned is not { } skinned) return graphics.CopyOf(mesh);
        SendBones(skinned);
        if (mesh.Shapes.Length == 0 || skinned.ShapesVersion == 0) return graphics.CopyOf(mesh);
        if (skinned.Formed is not { } formed || formed.Owner != graphics) skinned.Formed = formed = new(graphics);
        formed.Form(mesh, skinned.Shapes, skinned.ShapesVersion);
        return formed;
    }

    private void SendBones(SkinnedRenderer skinned)
    {
        _bones.AsSpan().Clear();
        skinned.Pose(_bones);
        graphics.Gl.BindBufferBase(BufferTargetARB.UniformBuffer, 1, _boneBuffer);
        graphics.Gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, _bones, BufferUsageARB.StreamDraw);
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on) graphics.Gl.Enable(what);
        else graphics.Gl.Disable(what);
    }

    /// <summary>The block that all world shaders share, laid out as in common.glsl.</summary>
    private struct FrameValues
    {
        public Matrix4x4 ViewProjection;
        public Vector4 Eye, Ahead, Bend, Fog, FogRange, Sun, Lit, Shaded;
    }
}
