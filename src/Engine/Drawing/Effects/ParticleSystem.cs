using System.Numerics;

namespace MAVRO.Engine.Drawing.Effects;

/// <summary>Dust, sparks, leaves: many small pictures with a short life. Ranges are written as two numbers, between which each particle draws.</summary>
public sealed partial class ParticleSystem : FacingRenderer
{
    private Particle[] _particles = [];
    private int _count, _plays;
    private float _owed;
    private Dice _dice = new(1);
    private Vector3 _lastPlace;
    private bool _isEmitting;

    /// <summary>Raised once the last particle of a stopped or finished effect is gone.</summary>
    [Authored] public event Action? Stopped;

    [Authored] public bool PlaysWhenEnabled { get; set; } = true;
    [Authored] public bool Loops { get; set; } = true;

    /// <summary>Seconds of one round.</summary>
    [Authored] public float Duration { get; set; } = 1;

    /// <summary>Goes on while the game stands still, as effects of menus do.</summary>
    [Authored] public bool Unscaled { get; set; }

    /// <summary>How fast time passes for it.</summary>
    [Authored] public float SimulationSpeed { get; set; } = 1;

    /// <summary>Particles a second.</summary>
    [Authored] public float Rate { get; set; } = 10;
    [Authored] public List<ParticleBurst> Bursts { get; private set; } = [];

    /// <summary>No more than this at once.</summary>
    [Authored] public int Most { get; set; } = 200;

    /// <summary>Particles stay behind when the emitter moves on.</summary>
    [Authored] public bool InWorld { get; set; }

    /// <summary>Seconds into the present round.</summary>
    public float Time { get; set; }

    /// <summary>Emitting, or with particles still alive.</summary>
    public bool IsPlaying => _isEmitting || _count > 0;
    public int Count => _count;

    /// <param name="children">Also the systems below, as one effect.</param>
    [Authored]
    public void Play(bool children = true)
    {
        if (!_isEmitting)
        {
            if (Time >= Duration) Time = 0;
            (_isEmitting, _owed, _lastPlace) = (true, 0, Transform.Position);
            _dice = new((uint)(Name.Length * 31 + ++_plays));
            if (Time == 0) Burst(-1, 0);
        }
        if (children) ForBelow(static system => system.Play(false));
    }

    /// <summary>No new particles; the living ones finish.</summary>
    [Authored]
    public void Stop(bool children = true)
    {
        _isEmitting = false;
        if (children) ForBelow(static system => system.Stop(false));
    }

    /// <summary>Removes all living particles.</summary>
    [Authored]
    public void Clear(bool children = true)
    {
        _count = 0;
        if (children) ForBelow(static system => system.Clear(false));
    }

    /// <summary>From the beginning, whatever it was doing.</summary>
    public void Replay()
    {
        Clear();
        Stop();
        ForBelow(static system => system.Time = 0);
        Time = 0;
        Play();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysWhenEnabled) Play(false);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (_isEmitting, _count, Time) = (false, 0, 0);
    }

    /// <summary>After everything has moved: what follows a bone leaves from where it is now.</summary>
    protected internal override void OnLateUpdate()
    {
        if (!IsPlaying) return;
        var clock = Stage.Current.Clock;
        var delta = (Unscaled ? clock.UnscaledDelta : clock.Delta) * SimulationSpeed;
        if (delta <= 0) return;
        Move(delta);
        if (_isEmitting) Emit(delta);
        _lastPlace = Transform.Position;
        if (!IsPlaying) Stopped.Raise();
    }

    private void Move(float delta)
    {
        var slow = MathF.Exp(-Drag * delta);
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                particle = _particles[--_count];
                continue;
            }
            particle.Velocity.Y -= Gravity * delta;
            particle.Velocity *= slow;
            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
        }
    }

    private void Emit(float delta)
    {
        var before = Time;
        Time += delta;
        _owed += Rate * delta;
        var due = (int)_owed;
        _owed -= due;
        for (var i = 0; i < due; i++) Add((i + 1f) / due);
        Burst(before, Time);
        if (Time < Duration) return;
        if (!Loops)
        {
            _isEmitting = false;
            return;
        }
        Time %= Math.Max(Duration, 0.01f);
        Burst(-1, Time);
    }

    private void Burst(float after, float until)
    {
        foreach (var burst in Bursts)
        {
            if (burst.Time <= after || burst.Time > until) continue;
            for (var i = 0; i < burst.Count; i++) Add(1);
        }
    }

    private void ForBelow(Action<ParticleSystem> act)
    {
        foreach (var child in SceneObject.Children) Tell(child, act);
    }

    private static void Tell(SceneObject o, Action<ParticleSystem> act)
    {
        if (o.Get<ParticleSystem>() is { } system) act(system);
        foreach (var child in o.Children) Tell(child, act);
    }
}
