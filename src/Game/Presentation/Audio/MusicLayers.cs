using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Engine.Sound;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;

namespace MAVRO.Presentation.Audio;

/// <summary>Lets the music rise with the run: its tune alone at home, the beat with the first step, all of it at speed. A piece without layers plays as it is.</summary>
public sealed class MusicLayers : Component
{
    /// <summary>Times the first speed: here the last instruments are in.</summary>
    private const float FullSpeed = 1.4f;

    /// <summary>Seconds in which something comes or goes.</summary>
    private const float RiseTime = 2.5f;

    private readonly GlobalBool _isRunning = VariableProvider.Instance.GetBool(BoolVariableId.IsInPlayState)!;
    private AudioSource? _whole, _tune, _beat;
    private float _beatShare, _wholeShare = 1;
    private bool _hasLayers, _isInStep;

    /// <summary>How loud the whole music is.</summary>
    public float Volume { get; set; }

    /// <summary>Looks for the layers of the clip that the source plays now: files of the same name with _1 and _2.</summary>
    public void Follow(AudioSource whole)
    {
        _whole = whole;
        _tune ??= SceneObject.Add<AudioSource>(); // on the same object, for the same filter
        _beat ??= SceneObject.Add<AudioSource>();
        (_tune.Clip, _beat.Clip) = (FindLayer(1), FindLayer(2));
        _tune.Group = whole.Group;
        _tune.Loop = whole.Loop;
        _beat.Group = whole.Group;
        _beat.Loop = whole.Loop;
        (_hasLayers, _isInStep) = (_tune.Clip != null && _beat.Clip != null, false);
    }

    protected override void OnUpdate()
    {
        if (_whole == null) return;
        if (_hasLayers && !_isInStep) StartTogether();
        var (beat, all) = !_isInStep ? (1, 1) : _isRunning.Value ? (1, SpeedShare()) : (0, 0);
        var step = VantorTime.unscaledDeltaTime / RiseTime;
        _beatShare = Approach(_beatShare, beat, step);
        _wholeShare = Approach(_wholeShare, all, step);
        _whole.Volume = Volume * _wholeShare;
        if (!_isInStep) return;
        _tune!.Volume = Volume * (1 - _wholeShare);
        _beat!.Volume = Volume * MathF.Max(0, _beatShare - _wholeShare); // the whole piece holds both layers
    }

    private static float Approach(float from, float to, float step) => from + Math.Clamp(to - from, -step, step);

    private static float SpeedShare()
    {
        if (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor is not { } motor) return 0;
        return Math.Clamp((motor.SpeedModifier - 1) / (FullSpeed - 1), 0, 1);
    }

    private AudioClip? FindLayer(int number)
    {
        var id = $"sounds/{_whole!.Clip!.Name}_{number}.ogg";
        return GameContent.Library.Find<AudioClip>(id);
    }

    /// <summary>What starts in one frame stays in step to the sample, once all of it has been read.</summary>
    private void StartTogether()
    {
        var (whole, tune, beat) = (_whole!.Clip!.Loading, _tune!.Clip!.Loading, _beat!.Clip!.Loading); // asked for at once, they are read side by side
        if (!whole.IsCompleted || !tune.IsCompleted || !beat.IsCompleted) return;
        var time = _whole.Time;
        foreach (var source in (ReadOnlySpan<AudioSource>)[_whole, _tune, _beat])
        {
            source.Stop();
            source.Time = time;
            source.Play();
        }
        _isInStep = true;
    }
}
