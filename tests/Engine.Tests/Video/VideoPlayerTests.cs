using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Video;
using SkiaSharp;

namespace MAVRO.Engine.Tests.Video;

public sealed class VideoPlayerTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly Texture _target = new(2, 2);
    private readonly List<string> _notices = [];
    private readonly VideoPlayer _player;

    public VideoPlayerTests()
    {
        _player = new SceneObject("Player").Add<VideoPlayer>();
        _player.Target = _target;
        _player.Prepared += () => _notices.Add("prepared");
        _player.Started += () => _notices.Add("started");
        _player.ReachedEnd += () => _notices.Add($"end, playing: {_player.IsPlaying}");
        _player.Failed += _ => _notices.Add("failed");
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void PlaysIntoItsTextureUntilTheEndAndStartsOver()
    {
        _player.Clip = Film();
        _player.Play(); // too early
        _player.Prepare();
        Run(2);
        Assert.Equal((8, 4, 1), (_player.Width, _player.Height, _player.Tracks));
        Assert.Equal(SKColors.Red, Seen());

        _player.Play();
        Run(3);
        Assert.Equal(SKColors.Lime, Seen());
        _player.Pause();
        Run(5);
        Assert.Equal((1, SKColors.Lime), (_player.Frame, Seen()));

        _player.Play();
        Run(5);
        Assert.Equal(SKColors.Blue, Seen());
        _player.Play();
        Assert.Equal((0, SKColors.Red), (_player.Frame, Seen()));
        Assert.Equal(["prepared", "started", "started", "end, playing: False", "started"], _notices);
    }

    [Fact]
    public void RepeatsWhenToldTo()
    {
        (_player.Clip, _player.Loop) = (Film(), true);
        _player.Prepare();
        Run(2);
        _player.Play();
        Run(7);
        Assert.True(_player.IsPlaying);
        Assert.Equal(["prepared", "started", "end, playing: True"], _notices);
    }

    [Fact]
    public void SaysWhenThereIsNothingToPlay()
    {
        _player.Prepare();
        _player.Clip = Film();
        _player.Prepare(); // takes the place of the first
        Run(2);
        _player.Clip = null;
        _player.Prepare();
        Run(2);
        Assert.Equal(["prepared", "failed"], _notices);
        Assert.Throws<InvalidDataException>(() => VideoClip.Read("noise", [1, 2, 3]));
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _stage.RunFrame(0.05f);
    }

    private SKColor Seen() => new(_target.Pixels[0], _target.Pixels[1], _target.Pixels[2]);

    /// <summary>Red, green, blue: a tenth of a second each.</summary>
    private static VideoClip Film()
    {
        var frames = new[] { SKColors.Red, SKColors.Lime, SKColors.Blue }.Select(color =>
        {
            var picture = new SKBitmap(8, 4);
            picture.Erase(color);
            return new SKWebpEncoderFrame(picture, TimeSpan.FromSeconds(0.1));
        }).ToArray();
        using var file = SKWebpEncoder.EncodeAnimated(frames, new(SKWebpEncoderCompression.Lossless, 50));
        return VideoClip.Read("flag.film", file!.ToArray(), () => AudioClip.Of(48000, 1, new float[4800]));
    }
}
