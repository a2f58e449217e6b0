using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing.Effects;

/// <summary>A ribbon behind whatever moves. It fades from its old end; switched off, what is there stays and fades.</summary>
public sealed class TrailRenderer : FacingRenderer
{
    private const int MostPoints = 128;
    private readonly (Vector3 At, float Age, bool Begins)[] _points = new (Vector3, float, bool)[MostPoints];
    private int _first, _count;
    private bool _wasEmitting;

    [Authored] public bool Emitting { get; set; } = true;

    /// <summary>Seconds that a piece of it lasts.</summary>
    [Authored] public float Time { get; set; } = 0.5f;

    /// <summary>At the new and at the old end.</summary>
    [Authored] public Vector2 Width { get; set; } = new(1, 0);
    [Authored] public Color StartColor { get; set; } = Color.White;
    [Authored] public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>How far it moves before the ribbon gets a new joint.</summary>
    [Authored] public float Step { get; set; } = 0.5f;

    internal override int QuadCount => _count == 0 ? 0 : _count + 1;

    internal override (Vector3 Center, float Radius) Sphere
    {
        get
        {
            var radius = 0f;
            for (var i = 0; i < _count; i++) radius = Math.Max(radius, Vector3.DistanceSquared(Point(i).At, Transform.Position));
            return (Transform.Position, MathF.Sqrt(radius) + Width.X + Width.Y);
        }
    }

    public void Clear() => _count = 0;

    internal override void Shift(Vector3 by)
    {
        for (var i = 0; i < _count; i++) Point(i).At += by;
    }

    internal override int Write(Span<FacingVertex> into, in Sight sight)
    {
        var quads = 0;
        var joints = _wasEmitting ? _count + 1 : _count; // up to where the object is now
        (FacingVertex Left, FacingVertex Right) last = default;
        for (var i = 0; i < joints; i++)
        {
            var (at, age, begins) = Joint(i);
            var edge = Edge(at, Joint(Math.Min(i + 1, joints - 1)).At - Joint(Math.Max(i - 1, 0)).At, age, sight);
            if (i > 0 && !begins)
            {
                into[quads * 4] = last.Left;
                into[quads * 4 + 1] = last.Right;
                into[quads * 4 + 2] = edge.Right;
                into[quads * 4 + 3] = edge.Left;
                quads++;
            }
            last = edge;
        }
        return quads;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (_count, _wasEmitting) = (0, false);
    }

    protected internal override void OnLateUpdate()
    {
        var delta = Stage.Current.Clock.Delta;
        for (var i = 0; i < _count; i++) Point(i).Age += delta;
        while (_count > 0 && Point(0).Age > Time) (_first, _count) = ((_first + 1) % MostPoints, _count - 1);

        var at = Transform.Position;
        if (Emitting && (!_wasEmitting || _count == 0 || Vector3.DistanceSquared(at, Point(_count - 1).At) >= Step * Step)) Add(at, !_wasEmitting);
        else if (!Emitting && _wasEmitting) Add(at, false);
        _wasEmitting = Emitting;
    }

    private ref (Vector3 At, float Age, bool Begins) Point(int index) => ref _points[(_first + index) % MostPoints];

    private (Vector3 At, float Age, bool Begins) Joint(int index) => index == _count ? (Transform.Position, 0, false) : Point(index);

    private void Add(Vector3 at, bool begins)
    {
        if (_count == MostPoints) (_first, _count) = ((_first + 1) % MostPoints, _count - 1);
        _count++;
        Point(_count - 1) = (at, 0, begins);
    }

    /// <summary>The two corners across the ribbon at one joint.</summary>
    private (FacingVertex Left, FacingVertex Right) Edge(Vector3 at, Vector3 way, float age, in Sight sight)
    {
        var share = Math.Clamp(age / Time, 0, 1);
        var side = Vector3.Cross(way, at - sight.Eye);
        side = side.LengthSquared() < 1e-8f ? default : Vector3.Normalize(side) * float.Lerp(Width.X, Width.Y, share) / 2;
        var mixed = Vector4.Lerp(new(StartColor.R, StartColor.G, StartColor.B, StartColor.A), new(EndColor.R, EndColor.G, EndColor.B, EndColor.A), share);
        Color32 color = new Color(mixed.X, mixed.Y, mixed.Z, mixed.W);
        return (new() { Position = at - side, Uv = new(share, 0), Color = color }, new() { Position = at + side, Uv = new(share, 1), Color = color });
    }
}
