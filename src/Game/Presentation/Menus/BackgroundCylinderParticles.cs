using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Presentation.Menus;

/// <summary>A ring of equal particle systems, to look through.</summary>
public sealed class BackgroundCylinderParticles : Component
{
    [Authored] private ParticleSystem? _particleTemplate;
    [Authored] private float _cylinderRadius = 1;
    [Authored] private int _particleClones = 1;
    private readonly List<ParticleSystem> _currentParticleSystems = [];

    /// <summary>Shown twice, the ring is twice as dense.</summary>
    public void ShowParticles()
    {
        if (!_particleTemplate.IsAlive()) return;
        foreach (var point in GetPointsAlongCircle(_cylinderRadius, _particleClones))
        {
            var particles = _particleTemplate.Copy(SceneObject, Transform.Position + point);
            for (var i = 0; i < _currentParticleSystems.Count; i++) particles.Replay(); // draws other numbers each time: else all would move in step
            _currentParticleSystems.Add(particles);
        }
    }

    public void HideParticles()
    {
        foreach (var particles in _currentParticleSystems) particles.OrNull()?.SceneObject.Destroy();
        _currentParticleSystems.Clear();
    }

    public void SetSimulationSpeed(float speed)
    {
        foreach (var particles in _currentParticleSystems) particles.SimulationSpeed = speed;
    }

    /// <summary>Turned as this object is, around the origin.</summary>
    public Vector3[] GetPointsAlongCircle(float radius, int numPoints)
    {
        var points = new Vector3[Math.Max(0, numPoints)];
        for (var i = 0; i < points.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau / points.Length * i);
            points[i] = Vector3.Transform(new(cosine * radius, sine * radius, 0), Transform.Rotation);
        }
        return points;
    }
}

public enum ParticleDirection { Regular, Reversed }

/// <summary>What streams behind a screen.</summary>
[Authored]
public sealed class DynamicBackgroundSettings
{
    public bool ShowParticles;
    public ParticleDirection Direction;

    /// <summary>Their speed follows the curve when the screen opens.</summary>
    public bool ChangeParticleSpeed;

    /// <summary>In seconds.</summary>
    public float ParticleSpeedChangeTime;

    /// <summary>Over the whole time, from 0 to 1.</summary>
    public KeyCurve? ParticleSpeedChangeCurve;
}
