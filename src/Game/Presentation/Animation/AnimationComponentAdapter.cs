using MAVRO.Base;
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Shows one clip on a model, whatever moves it: a clip player runs by itself, an animator is moved on by <see cref="Tick"/>.</summary>
public sealed class AnimationComponentAdapter
{
    private Component? _behaviour;
    private AnimationClip? _animationClip;
    private bool _shouldBePlaying;
    private float _timeCurrentPrevious;

    /// <summary>Tells the new time, in seconds.</summary>
    public event Action<float>? TimeCurrentChanged;

    /// <summary>After a jump in time, so that the new pose shows.</summary>
    public static float TickDeltaTime { get; set; } = 0.1f;

    public bool IsLooped { get; set; } = true;
    public bool HasAnimationClip => IsReady();
    public bool IsPlaying => IsReady() && (Player?.IsPlaying ?? _shouldBePlaying);

    /// <summary>In seconds.</summary>
    public float TimeCurrentMax => _animationClip?.Length ?? 0;

    public AnimationClip? AnimationClip
    {
        get => IsReady() ? _animationClip : null;
        set
        {
            _animationClip = value;
            if (Player is { } player && value != null) player.Clip = value;
        }
    }

    /// <summary>-1 for a clip player without a clip.</summary>
    public float TimeCurrent
    {
        get => Player is { } player ? (float)(State(player)?.Time ?? -1) : _timeCurrentPrevious;
        set
        {
            if (Player is { } player)
            {
                if (State(player) is not { } state || state.Time == value) return;
                state.Time = value;
            }
            else if (Animator?.GetState() is { Length: > 0 } state)
            {
                Animator.Play("", time: value / state.Length);
                Animator.Advance(TickDeltaTime);
            }
            else return;
            if (_timeCurrentPrevious != value) Report(value);
        }
    }

    private ClipPlayer? Player => _behaviour as ClipPlayer;
    private Animator? Animator => _behaviour as Animator;

    /// <summary>For a clip player or an animator. Its object hears the typed events of clips from now on.</summary>
    public void Initialize(Component behaviour)
    {
        if (behaviour is not (ClipPlayer or Engine.Animation.Animator)) throw new SwitchDefaultException($"{behaviour}");
        (_shouldBePlaying, _behaviour) = (false, behaviour);
        if (behaviour.SceneObject.Get<AnimationEventsHandler>() == null) behaviour.SceneObject.Add<AnimationEventsHandler>();
    }

    public bool IsReady() => _behaviour.OrNull() is { IsActiveAndEnabled: true } && _animationClip.IsAlive();

    public void Play()
    {
        if (!IsReady()) return;
        _shouldBePlaying = true;
        Player?.Play();
    }

    public void Stop()
    {
        if (!IsReady()) return;
        _shouldBePlaying = false;
        Player?.Stop();
    }

    public void Tick(float deltaTime)
    {
        if (!IsReady() || !_shouldBePlaying || Animator is not { Controller: not null } animator) return;
        animator.Advance(deltaTime);
        Report(_timeCurrentPrevious + deltaTime);
        if (TimeCurrent <= TimeCurrentMax) return;
        TimeCurrent = IsLooped ? 0 : TimeCurrentMax;
        if (!IsLooped) Stop();
    }

    private void Report(float time)
    {
        _timeCurrentPrevious = time;
        TimeCurrentChanged.Raise(time);
    }

    private static ClipState? State(ClipPlayer player) => player.Clip is { } clip ? player[clip.Name] : null;
}
