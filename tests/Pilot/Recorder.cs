using MAVRO.App.Scenes;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Input;
using MAVRO.Engine.Sound;
using MAVRO.Runner.Character;

namespace MAVRO.Pilot;

/// <summary>Writes down what is heard while a run plays itself.</summary>
internal sealed class Recorder(Stage stage)
{
    private const int FramesPerPicture = SoundPlayer.Rate / 60;

    private readonly List<float> _heard = [];
    private readonly float[] _frame = new float[FramesPerPicture * 2];
    private readonly List<AudioSource> _sources = [];
    private ScriptedPlayer? _player;

    /// <summary>The names of all that sounded.</summary>
    public SortedSet<string> Clips { get; } = new(StringComparer.Ordinal);

    public float Peak => _heard.Max(MathF.Abs);

    /// <summary>The share of samples at the limit, where too much sounds at once.</summary>
    public float Crowded => _heard.Count(static sample => MathF.Abs(sample) > 0.95f) / (float)_heard.Count;

    /// <summary>One frame of the game, and what belongs to it.</summary>
    public void Pass()
    {
        _player ??= new(stage, SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor, stage.Part<InputEvents>().Press);
        _player.Look(1 / 60f);
        stage.RunFrame(1 / 60f);
        var sound = stage.Part<SoundPlayer>();
        sound.WaitsForFiles = true;
        sound.Render(_frame);
        _heard.AddRange(_frame);
        _sources.Clear();
        foreach (var source in stage.Root.GetAllBelow(into: _sources))
            if (source is { IsPlaying: true, Volume: > 0.2f }) Clips.Add(source.Clip!.Name);
    }

    /// <summary>As a WAV file of 16 bits.</summary>
    public void Write(string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        var bytes = _heard.Count * 2;
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(SoundPlayer.Rate);
        file.Write(SoundPlayer.Rate * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        foreach (var sample in _heard) file.Write((short)MathF.Round(sample * short.MaxValue));
    }
}
