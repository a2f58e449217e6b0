using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;
using MAVRO.Events.Variables;
using MAVRO.Track.Trains;

namespace MAVRO.Presentation.Audio;

/// <summary>How trams are heard.</summary>
public sealed class MainTrainAudioSystemData : Component
{
    /// <summary>No more than so many at once.</summary>
    [Authored] public int NumberOfSources { get; private set; } = 3;

    /// <summary>Along the track, from the camera.</summary>
    [Authored] public float MaxDistanceForTrainAudio { get; private set; } = 300;
    [Authored] public AudioClipInfo? PassingTrainAudioClip { get; private set; }

    /// <summary>The air that a tram throws aside. Of a row of them only the first does.</summary>
    [Authored] public AudioClipInfo? GustAudioClip { get; private set; }

    /// <summary>So far ahead of the camera a tram is when its gust begins, which is loudest half a second later.</summary>
    [Authored] public float GustDistance { get; private set; } = 110;

    /// <summary>Up to the first a tram is as loud as can be, from the second on it isn't heard.</summary>
    [Authored] public float MinDistance { get; private set; } = 20;
    [Authored] public float MaxDistance { get; private set; } = 50;

    public void FillSource(AudioSource source, AudioGroup? group)
    {
        Dress(source, PassingTrainAudioClip);
        source.MinDistance = MinDistance;
        source.MaxDistance = MaxDistance;
        source.SpatialBlend = 1;
        source.Loop = true;
        source.Group = group;
    }

    /// <summary>A little different each time.</summary>
    public static void Dress(AudioSource source, AudioClipInfo? info)
    {
        if (info == null) return;
        (source.Clip, source.Rolloff) = (info.Clip, info.Rolloff);
        source.Volume = EngineRandomGen.DefaultRandom.Range(info.MinVolume, info.MaxVolume);
        source.Pitch = EngineRandomGen.DefaultRandom.Range(info.MinPitch, info.MaxPitch);
    }
}

/// <summary>Gives the trams nearest to the camera a sound that travels with them.</summary>
public sealed class MainTrainAudioSystem : DataThemeSystem<MainTrainAudioSystemData, TrainAudioSystem>, TrainAudioSystem
{
    private readonly Queue<AudioSource> _availableAudioSources = [];
    private readonly Dictionary<MovingTrain, AudioSource> _trainToSourceMapping = new(8);
    private readonly List<MovingTrain> _movingTrains = new(64);
    private readonly GlobalBool _isGamePaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused)!;
    private readonly Comparison<MovingTrain> _byDistance;
    private SceneObject? _sources;
    private AudioSource? _gust;
    private float _cameraZ;

    public MainTrainAudioSystem() => _byDistance = (a, b) => DistanceOf(a).CompareTo(DistanceOf(b));

    public override void Setup()
    {
        var group = AudioManager.Instance.OrNull()?.MixerController.GetAudioMixerGroup(VantorMixerGroup.Effects);
        _sources = new SceneObject("TrainAudioSources");
        for (var i = 0; i < (_data?.NumberOfSources ?? 0); i++)
        {
            var source = new SceneObject("TrainAudioSource", _sources).Add<AudioSource>();
            _data!.FillSource(source, group);
            _availableAudioSources.Enqueue(source);
        }
        _gust = new SceneObject("Gust", _sources).Add<AudioSource>();
        _gust.Group = group;
        Listen(_isGamePaused, Mute);
        Mute(_isGamePaused);
    }

    public override void Destroy() => _sources.OrNull()?.Destroy();

    public void RegisterMovingTrain(MovingTrain train)
    {
        if (_movingTrains.Contains(train)) EngineLog.Warning("Train already registered!! This should not happen!");
        else _movingTrains.Add(train);
    }

    public void UnregisterMovingTrain(MovingTrain train)
    {
        StopTrainAudio(train);
        _movingTrains.Remove(train);
    }

    public void Update()
    {
        if (_isGamePaused || _data == null || Stage.Current.Part<Scenery>().MainCamera is not { } camera) return;
        _cameraZ = camera.Transform.Position.Z;
        _movingTrains.Sort(_byDistance);
        if (camera.Transform.Position.Y < _data.MaxDistance) BlowGust();
        for (var i = _movingTrains.Count - 1; i >= 0; i--) // from afar, so that those who leave free their sources first
        {
            if (i < _data.NumberOfSources && DistanceOf(_movingTrains[i]) < _data.MaxDistanceForTrainAudio) StartTrainAudio(_movingTrains[i]);
            else StopTrainAudio(_movingTrains[i]);
        }
        foreach (var (train, source) in _trainToSourceMapping) source.Transform.Position = train.Transform.Position + new Vector3(0, 0, train.Distance);
    }

    private float PlaceOf(MovingTrain train) => train.Transform.Position.Z + train.Distance - _cameraZ;
    private float DistanceOf(MovingTrain train) => MathF.Abs(PlaceOf(train));

    private void BlowGust()
    {
        if (_gust is not { IsPlaying: false } || _movingTrains.Count == 0 || PlaceOf(_movingTrains[0]) is not (> 0 and var ahead) || ahead > _data!.GustDistance) return;
        MainTrainAudioSystemData.Dress(_gust, _data.GustAudioClip);
        _gust.Play();
    }

    private void StartTrainAudio(MovingTrain train)
    {
        if (_trainToSourceMapping.ContainsKey(train)) return;
        if (!_availableAudioSources.TryDequeue(out var source))
        {
            EngineLog.Warning("We're out of train audio sources for moving trains. This should never happen!?");
            return;
        }
        _trainToSourceMapping[train] = source;
        source.Play();
    }

    private void StopTrainAudio(MovingTrain train)
    {
        if (!_trainToSourceMapping.Remove(train, out var source)) return;
        source.Stop();
        _availableAudioSources.Enqueue(source);
    }

    /// <summary>The player's settings reach them through the mixer.</summary>
    private void Mute(bool mute)
    {
        foreach (var source in _availableAudioSources.Concat(_trainToSourceMapping.Values)) source.Mute = mute;
    }
}
