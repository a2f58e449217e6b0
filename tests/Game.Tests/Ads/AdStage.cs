/*
 * Sets up the shared AdManager for a test and acts as its listener for rewarded adverts and
 * interstitials. The constructor chooses the content and the service, offers the providers and
 * only then initializes the manager. After that a test calls Watch or the manager, moves time on
 * with Run and reads Heard, Rewards and IsSilent. Manager and GameContent.Library are static, so
 * Dispose has to undo what was changed there, and two stages must not be in use at once.
 */
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Mediation;
using MAVRO.Base.Ads.Requests;
using MAVRO.Base.Ads.Simulated;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Input;
using MAVRO.Platform;
using MAVRO.Platform.Overlay;

namespace MAVRO.Game.Tests.Ads;

/// <summary>A started advert library with a service that does what the test says, and somebody who watches films.</summary>
public sealed class AdStage : IRewardedAdListener, IInterstitialListener, IDisposable
{
    private readonly Stage _stage = new();
    private readonly ContentLibrary _contentBefore = GameContent.Library;

    /// <param name="configuration">In place of the one that ships.</param>
    /// <param name="isLocal">What plays is what ships.</param>
    public AdStage(int age = 30, bool hasConsent = true, bool isForChildren = false, string? configuration = null, bool isLocal = false)
    {
        // A library of its own, so that only the given text answers to the configuration's name
        // and the simulated adverts take their values from it.
        if (configuration != null)
        {
            GameContent.AddFonts(_stage);
            GameContent.Library = new(GameContent.Code);
            GameContent.Library.Add(AdSystemConstants.ConfigurationAsset, () => configuration);
        }
        // With isLocal the scripted service stays unconnected: calling it or reading what it has
        // shown then says nothing about the library.
        if (isLocal) GameContent.AddFonts(_stage);
        else _stage.Part<PlatformServices>().Ads = Service;
        MediationAdManagerProvider.Offer();
        EditorAdManagerProvider.Offer();
        Manager.OnAnyAdOpened.Add(Open);
        Manager.OnAnyAdClosed.Add(Close);
        Manager.Initialize(Log.Null, new("me", 3, age, 0, hasConsent, DateTime.UnixEpoch) { ForceCOPPAOnlyConfiguration = isForChildren });
    }

    public static AdManager Manager => AdManager.Instance;
    public ScriptedAds Service { get; } = new();

    /// <summary>That of the local service, while it shows one.</summary>
    public LocalCard? Card => _stage.Part<LocalOverlay>().Card;

    /// <summary>What was heard, in order.</summary>
    public List<string> Heard { get; } = [];
    public bool IsSilent { get; private set; }
    public int Rewards { get; private set; }

    public void Dispose()
    {
        // The manager can be reached after this stage has gone, so its handlers must be taken off,
        // or a later advert would still change this object.
        Manager.OnAnyAdOpened.Remove(Open);
        Manager.OnAnyAdClosed.Remove(Close);
        _stage.Dispose();
        GameContent.Library = _contentBefore;
    }

    public void Run(double seconds)
    {
        // Counts in tenths and rounds up: 0.25 seconds gives three frames. Sums of 0.1 are not
        // exact, so Run(1) takes eleven frames, and tests should leave some room around a limit.
        for (var passed = 0.0; passed < seconds; passed += 0.1) _stage.RunFrame(0.1f);
    }

    public void Leave(bool isAway)
    {
        _stage.Focus(!isAway);
        _stage.Pause(isAway);
    }

    public void Quit() => _stage.Quit();

    public void Press(Key key)
    {
        // Sending only queues nothing visible by itself; the one frame that follows lets the game
        // react to the key.
        _stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
        Run(0.1);
    }

    /// <summary>As a button does: asks, and plays when there is one. False: there was none.</summary>
    public bool Watch()
    {
        ResponseStatus? answer = null;
        Manager.RequestRewardedAd("film", RequestType.Single, new(), response => answer = response.Status);
        // The answer may come within the call or frames later. After 1000 frames, about 100
        // seconds of game time, the test fails instead of hanging.
        for (var i = 0; answer == null; i++)
        {
            Assert.True(i < 1000, "No answer ever came.");
            Run(0.1);
        }
        // True needs all three: an available advert, an object made for it and a manager willing
        // to play it. While another film plays the result is false.
        return answer == ResponseStatus.Success && Manager.CreateRewardedAd("film", this) is { } film && Manager.Play(film);
    }

    public void OnRewardedAdClosed(RewardedAdStatus status, Placement? placement)
    {
        if (status == RewardedAdStatus.Success) Rewards++;
        Heard.Add($"{status}");
    }

    public void OnRewardedAdWatchFailure() => Heard.Add("not shown");
    public void OnInterstitialClosed(InterstitialStatus status) => Heard.Add($"{status}");
    public void OnInterstitialWatchFailure() => Heard.Add("not shown");

    private void Open()
    {
        // A service may report from another thread, but listeners touch the game, so the library
        // has to bring the event over to the main thread.
        Assert.True(Stage.IsMainThread);
        IsSilent = true;
    }

    private void Close()
    {
        Assert.True(Stage.IsMainThread);
        IsSilent = false;
    }
}
