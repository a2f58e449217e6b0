/*
 * Runs the local advert service on a bare stage and notes its events as words, so that a test can
 * compare their order as one line. The constructor subscribes before it initialises the service,
 * then lets one and a half seconds pass so that a film can be ready. Tests ask for a film, send
 * keys at given seconds and step the stage through Run. Rewarded and interstitial films write the
 * same words for opening and closing.
 */
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Platform;
using MAVRO.Platform.Ads;
using MAVRO.Screens.Films;

namespace MAVRO.Game.Tests.Screens;

/// <summary>The local advert service with the game's own films, and somebody at the keys.</summary>
public sealed class FilmTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _heard = [];
    private readonly LocalAds _ads;

    public FilmTests()
    {
        GameContent.AddFonts(_stage);
        _ads = (LocalAds)_stage.Part<PlatformServices>().Ads;
        _ads.House = new FilmHouse();
        _ads.RewardedVideoOpened += () => _heard.Add("opened");
        _ads.Rewarded += _ => _heard.Add("reward");
        _ads.RewardedVideoClosed += () => _heard.Add("closed");
        _ads.RewardedVideoShowFailed += _ => _heard.Add("failed");
        _ads.InterstitialOpened += () => _heard.Add("opened");
        _ads.InterstitialClosed += () => _heard.Add("closed");
        _ads.Initialize("key", [LocalAds.RewardedVideoUnit]);
        Run(1.5f);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>Keys at their seconds.</summary>
    [Theory]
    [InlineData(true, "", "opened reward closed")] // nobody closes it: it leaves by itself
    [InlineData(true, "6.5 Enter", "opened reward closed")]
    [InlineData(true, "2 Back", "opened reward closed")] // asked whether to leave, and stayed
    [InlineData(true, "2 Back, 3 Back", "opened closed")]
    [InlineData(false, "1 Back", "opened closed")] // nobody asked for it, so nothing is lost
    public void A_film_pays_who_sees_its_end(bool isRewarded, string keys, string told)
    {
        if (isRewarded) _ads.ShowRewardedVideo("gift");
        else
        {
            // An interstitial has to be loaded first and given its time, whereas the rewarded film
            // was prepared by the constructor.
            _ads.LoadInterstitial();
            Run(1.5f);
            _ads.ShowInterstitial("home");
        }
        // "2 Back, 3 Back" becomes two pairs of second and key, and an empty text gives no pair at
        // all.
        var presses = keys.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(press => press.Split(' ')).ToList();
        // Fourteen seconds outlast a film that nobody touches. A step sends at most one key and
        // then runs 0.1 s, which is six frames, so a key has taken effect before the next is due.
        for (var time = 0f; time < 14; time += 0.1f)
        {
            if (presses.Count > 0 && time >= float.Parse(presses[0][0]))
            {
                _stage.Part<InputEvents>().Send(new KeyEvent(Enum.Parse<Key>(presses[0][1]), IsDown: true));
                presses.RemoveAt(0);
            }
            Run(0.1f);
        }

        Assert.Equal(told, string.Join(' ', _heard));
        Assert.Null(_stage.Root.GetBelow<PaperTheatre>()); // the game has its screen back
    }

    [Fact]
    public void A_film_that_does_not_begin_is_never_told_to_have_opened()
    {
        _ads.House = new EmptyHouse();
        // EmptyHouse throws when a film begins. The empty handler takes what the stage reports, so
        // the test can go on to see what the service tells.
        _stage.Failed = (_, _) => { };
        _ads.ShowRewardedVideo("gift");
        Run(2);
        Assert.Equal("failed", string.Join(' ', _heard));
        // After the failure another film must still be on offer.
        Assert.True(_ads.IsRewardedVideoAvailable);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < seconds * 60; i++) _stage.RunFrame(1 / 60f);
    }

    private sealed class EmptyHouse : IFilmHouse
    {
        public void Prepare() { }
        public IFilm Begin(bool isRewarded) => throw new InvalidOperationException("There is no film.");
    }
}
