using System.Numerics;

namespace MAVRO.Engine.Drawing.Effects;

/// <summary>Random numbers for the eye only: the same effect looks the same in every run, and no game's draw is used up.</summary>
internal struct Dice(uint seed)
{
    private uint _state = seed * 747796405 + 2891336453;

    /// <summary>From 0 up to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / (float)(1 << 24);
    }

    public float Between(Vector2 range) => float.Lerp(range.X, range.Y, Next());

    public Vector3 OnSphere()
    {
        var (y, turn) = (Next() * 2 - 1, Next() * MathF.Tau);
        var flat = MathF.Sqrt(1 - y * y);
        return new(MathF.Cos(turn) * flat, y, MathF.Sin(turn) * flat);
    }
}
