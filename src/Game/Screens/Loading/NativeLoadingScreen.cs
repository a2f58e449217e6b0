/*
 * Covers the window with a picture or a city's postcard, and fades through one value, _progress,
 * which is also the cover's alpha. ShowWith sets the content and fades up; Hide fades down and
 * then switches the object off. Meanwhile OnUpdate counts three unscaled seconds before WriteText
 * spells out the text letter by letter, so a short wait shows none.
 */
using MAVRO.App;
using MAVRO.App.Bootstrap;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Loading;

public interface INativeLoadingScreen
{
    /// <summary>It covers everything: what lies below may change.</summary>
    bool IsReady { get; }
    bool IsShowing { get; }
    void ShowWith(LoadingScreenData? data);
    void Hide();
}

/// <summary>Covers the window while one scene goes and the next one comes. Whoever waits long gets something to read.</summary>
public sealed class NativeLoadingScreen : Component, INativeLoadingScreen, IBootstrapWatcher
{
    private const string Postcards = "pictures/scenes/";
    private const float MaxProgress = 1, LoadingTextDelay = 3, FadeTime = 1, TimePerLetter = 0.05f;

    [Authored] private Label _loadingLabel;
    [Authored] private SceneObject _mainImage;
    [Authored] private ImageLoader _mainImageLoader;

    /// <summary>The city at the end of the journey, and its name.</summary>
    [Authored] private SceneObject _postcard;
    [Authored] private ImageLoader _postcardLoader;
    [Authored] private Label _cityName;
    [Authored] private CanvasGroup _cover;
    [Authored] private ModularBackgroundColorReceiver _colorReceiver;

    private float _progress, _loadingTextShownDelay = LoadingTextDelay;
    private string _loadingTextString = "";
    private Routine? _writing;
    private Tween? _fade;

    public static INativeLoadingScreen? Instance { get; private set; }

    /// <summary>
    /// Stays true after Hide until the fade's first step lowers _progress, while IsShowing turns
    /// false at once.
    /// </summary>
    public bool IsReady => _progress >= MaxProgress;
    public bool IsShowing { get; private set; }

    public void ShowWith(LoadingScreenData? data)
    {
        data ??= EmptyLoadingScreenData.Instance;
        IsShowing = true;
        // Left running, the old writer would go on setting VisibleCharacters beside the new one.
        _writing?.Stop();
        (_loadingTextString, _loadingTextShownDelay) = (data.GetLoadingBarText(), LoadingTextDelay);
        _loadingLabel.Text = _loadingTextString;
        _loadingLabel.SceneObject.Active = false;
        // A postcard wins: the empty id then hides the main picture and clears its loader.
        ShowImage(ShowPostcard(data.CityId) ? "" : data.GetImageAssetId);
        _colorReceiver.ApplySchema(data.BackgroundColorSchema);
        SceneObject.Active = true;
        FadeTo(MaxProgress, null);
    }

    public void Hide()
    {
        IsShowing = false;
        FadeTo(0, () => SceneObject.Active = false);
    }

    void IBootstrapWatcher.OnBootstrapProgress(BootstrapProgress progress) { }
    void IBootstrapWatcher.OnBootstrapFailure(BootstrapFailure failure) { }

    protected override void OnCreated()
    {
        Instance = this;
        SceneObject.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnUpdate()
    {
        // Zero or less means the writing has begun. Only ShowWith sets the delay back to 3, so the
        // text starts once for each call.
        if (_loadingTextShownDelay <= 0) return;
        _loadingTextShownDelay -= Stage.Current.Clock.UnscaledDelta;
        if (_loadingTextShownDelay > 0) return;
        _loadingTextShownDelay = -1;
        _loadingLabel.VisibleCharacters = 0;
        _loadingLabel.SceneObject.Active = true;
        _writing = Run(WriteText());
    }

    /// <summary>
    /// Returns whether the postcard took the picture's place. A null city or one without a png in
    /// the library gives false, and the caller falls back to the picture.
    /// </summary>
    private bool ShowPostcard(string? city)
    {
        _postcard.Active = city != null && GameContent.Library.Has($"{Postcards}{city}.png");
        if (!_postcard.Active) return false;
        _postcardLoader.Request(Postcards + city, null);
        _cityName.Text = LocalizationHelper.GetCityName(city!);
        return true;
    }

    private void ShowImage(string id)
    {
        _mainImage.Active = id.Length > 0;
        if (id.Length > 0) _mainImageLoader.Request(id, null);
        else _mainImageLoader.Clear();
    }

    /// <summary>
    /// Starts from the present _progress, so a ShowWith during a hide climbs from there instead of
    /// jumping to 0. Without the kill, the old hide would write the same value and switch the
    /// object off at its end.
    /// </summary>
    private void FadeTo(float progress, Action? done)
    {
        _fade?.Kill();
        _fade = Tween.To(this, static screen => screen._progress, static (screen, value) => screen._cover.Alpha = screen._progress = value, progress, FadeTime).Unscaled();
        if (done != null) _fade.OnComplete(done);
    }

    private IEnumerator<Wait> WriteText()
    {
        // The first letter stands at once and each further one follows after 0.05 seconds, so
        // twenty letters take about one second.
        for (var i = 0; i < _loadingTextString.Length; i++)
        {
            _loadingLabel.VisibleCharacters = i + 1;
            yield return Wait.Seconds(TimePerLetter);
        }
    }

    /// <summary>For a loading screen that was told nothing.</summary>
    public sealed class EmptyLoadingScreenData : LoadingScreenData
    {
        public static readonly EmptyLoadingScreenData Instance = new();

        public override string BackgroundColorSchema => "blue_background";
        public override string GetLoadingBarText() => AppManagers.Localization.GetString("ui.common.loading");
    }
}
