using System.Numerics;

namespace MAVRO.Engine.Drawing.Effects;

internal struct Particle
{
    public Vector3 Position, Velocity;
    public Color Color;
    public float Age, Life, Size, Angle, Spin;
}

/// <summary>Many particles at one moment.</summary>
[Authored]
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start of each round.</summary>
    public float Time;
    public int Count = 10;
}

/// <summary>Where particles begin, and which way they leave. Cones open upwards, rings lie flat and push outwards, tubes are rings that push upwards.</summary>
public enum ParticleShape { Point, Cone, Sphere, Ring, Tube, Box }
