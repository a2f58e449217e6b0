/*
 * Plays a tiny film, encoded in memory, through two video widgets, and checks the music volume in
 * one test and the play button in the other. The film lasts 0.3 seconds, which is 18 frames of the
 * stage, and the tests pass frames by hand to reach its middle or its end.
 */
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.Audio;
using MAVRO.Content;
using MAVRO.Engine.Sound;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Layout;
using MAVRO.Engine.Video;
using MAVRO.Screens.Videos;
using MAVRO.UI.Widgets;
using SkiaSharp;

namespace MAVRO.Game.Tests.UI;

public sealed class VideoTests : IDisposable
{
    /// <summary>
    /// The audio manager and the mixer must be fetched before the stage is made, for its
    /// constructor replaces the content library. Initializers run from top to bottom, so these
    /// fields have to stay in this order.
    /// </summary>
    private readonly AudioManager _audio = GameContent.Library.Get<AudioManager>("audio/game_audio");
    private readonly AudioMixer _mixer = GameContent.Library.Get<AudioMixer>("audio/mixer");
    private readonly UIStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void TheGameIsSilentExactlyWhileAVideoPlays()
    {
        _audio.Copy();
        _stage.Show("""
            <Rect Name="Film"> <VideoPlayerWidget VideoPlayer="#Film" VideoRawImage="#Picture" AspectFitter="#Picture" /> <VideoPlayer />
              <Rect Name="Picture"> <RawImage /> <AspectRatio /> </Rect>
            </Rect>
            """);
        var widget = _stage.Get<VideoPlayerWidget>();
        // Silent means that the mixer has the music parameter and that it is at the mute level or
        // below; a missing parameter counts as not silent.
        bool IsSilent() => _mixer.TryGet(MixerController.MusicVolumeParameter, out var volume) && volume <= MixerController.MuteVolume;

        widget.PlayVideo(); // not ready
        Assert.False(IsSilent());
        widget.Initialize(new VideoPlayerDataClip(Film()));
        _stage.Run(2);
        // The pictures are 8 by 4, hence 2.
        Assert.Equal(2, _stage.Get<AspectRatio>().Ratio);

        widget.PlayVideo();
        Assert.True(IsSilent());
        // Eight frames are about 0.13 seconds, so the film is in its middle when the window loses
        // focus.
        _stage.Run(8);
        _stage.Stage.Focus(false);
        Assert.False(IsSilent());
        _stage.Stage.Focus(true);
        Assert.True(IsSilent());
        _stage.Run(30); // it ends
        Assert.False(IsSilent());
        // Here the film never reaches its end: destroying the widget must lift the silence as
        // well.
        widget.PlayVideo();
        widget.SceneObject.Destroy();
        _stage.Run(1);
        Assert.False(IsSilent());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APlayButtonPlaysPausesAndPlaysAgainIfItMay(bool allowReplay)
    {
        _stage.Show("""
            <Rect Name="Film"> <VideoXpRenderer RawImage="#Film" AutoPlay="false" /> <VideoPlayer /> <RawImage />
              <Rect Name="Play"> <VideoPlayerPlayButtonWidget Renderer="#Film" PlayButton="#Play" PlayIcon="#Icon" PreviewContainer="#Preview" /> <Button /> </Rect>
              <Rect Name="Icon" /> <Rect Name="Preview" />
            </Rect>
            """);
        var (renderer, button) = (_stage.Get<VideoXpRenderer>(), _stage.Get<Button>());
        // The icon is the second child of the film, after the button, so the order in the markup
        // matters.
        var icon = renderer.SceneObject.Children[1];
        _stage.Get<VideoPlayerPlayButtonWidget>().InitializeKeyedAssets("", allowReplay);
        renderer.Initialize(new VideoDataClip(Film()));

        button.Click(); // too early: it waits for the film
        Assert.Equal((false, false), (renderer.IsPlaying, icon.Active));
        _stage.Run(8);
        Assert.True(renderer.IsPlaying);
        button.Click();
        Assert.Equal((false, true), (renderer.IsPlaying, icon.Active));
        button.Click();
        _stage.Run(30);
        // At the end of the film the icon returns only if it may be played again.
        Assert.Equal((false, allowReplay), (renderer.IsPlaying, icon.Active));
        button.Click();
        // The frame is compared only with a replay, which has to start at 0. Without one, 0 stands
        // on both sides and only the playing state counts.
        Assert.Equal((allowReplay, 0), (renderer.IsPlaying, allowReplay ? renderer.Player.Frame : 0));
    }

    private static VideoClip Film() => VideoClip.Read("red.film", FilmFile());

    /// <summary>Three frames of a tenth of a second.</summary>
    internal static byte[] FilmFile()
    {
        using var picture = new SKBitmap(8, 4);
        picture.Erase(SKColors.Red);
        var frame = new SKWebpEncoderFrame(picture, TimeSpan.FromSeconds(0.1));
        using var other = new SKBitmap(8, 4);
        other.Erase(SKColors.Blue);
        // The blue picture stands between two red ones, so each frame differs from its neighbour.
        using var file = SKWebpEncoder.EncodeAnimated([frame, new(other, TimeSpan.FromSeconds(0.1)), frame], new(SKWebpEncoderCompression.Lossless, 50));
        return file!.ToArray();
    }
}
