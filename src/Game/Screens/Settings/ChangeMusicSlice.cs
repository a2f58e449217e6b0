/*
 * Lets the player pick the music of the game from the active entries of the game data. A press
 * makes the piece the pending choice and requests its clip; only success writes it to the settings
 * and moves the mark, while failure returns to the stored choice. Both ways end at
 * ThinkingOverlay.Hide, which gives the back button its effect again. The default has nothing to
 * load and joins the same path a little later.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Engine.Sound;
using MAVRO.Profile.Models;
using MAVRO.Screens.Banners;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Settings;

/// <summary>The pieces of music to choose from. One is chosen only when it has been loaded, and is heard at once.</summary>
public sealed class ChangeMusicSlice : Slice
{
    [Authored] private SettingsButtonWidget _buttonTemplate;
    [Authored] private Transform _settingsButtonRoot;

    private readonly List<SettingsButtonWidget> _buttons = [];
    private readonly SelectedMusicChangedDataEvent _musicChanged = new();

    /// <summary>Empty: the music of the city.</summary>
    private string _currentMusic = "";
    /// <summary>
    /// The stored choice at opening. PrepareHide compares against it, so going from A to B and back
    /// to A logs no event, and going from A over B to C logs one.
    /// </summary>
    private string? _musicBefore;
    /// <summary>
    /// Made at the first choice and used again for the later ones, so its handlers are attached
    /// once.
    /// </summary>
    private AbstractAssetLoader<AudioClip>? _musicLoader;

    private static SettingsModel Settings => AppManagers.Profiles.Current.Settings;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(OnBackButton);
        _musicBefore = Settings.SelectedMusic;
        _currentMusic = _musicBefore ?? "";
        // Without general game data the list stays empty. An entry without a key gets "", which
        // stands for the default.
        foreach (var music in GameDataManager.Instance.General?.AvailableMusic ?? [])
        {
            if (!music.Active) continue;
            var button = _buttonTemplate.Copy(_settingsButtonRoot.SceneObject);
            button.InitializeButton(AppManagers.Localization.GetString(music.Name), music.Key ?? "");
            button.OnClicked += HandleOnSelectMusic;
            _buttons.Add(button);
        }
        ShowCurrent();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        if (Settings.SelectedMusic != _musicBefore) AppManagers.Analytics.LogEvent(_musicChanged.Configure(Settings.SelectedMusic));
    }

    private void OnBackButton()
    {
        if (!ThinkingOverlay.IsShowing) UIManager.Instance!.NavigationManager.GoBack();
    }

    protected override void OnDestroyed() => _musicLoader?.ClearRequest();

    private void HandleOnSelectMusic(string music)
    {
        if (music == _currentMusic) return;
        // Set before the clip is there, so pressing the same piece again while it loads stops at
        // the test above.
        _currentMusic = music;
        ThinkingOverlay.Show();
        if (_musicLoader == null)
        {
            _musicLoader = new(this, isReady: true);
            _musicLoader.OnRequestSuccess += _ => OnMusicLoaded();
            _musicLoader.OnRequestError += OnMusicFailed;
        }
        // All choices share one loader, so the request before is cleared first, also when the
        // default is chosen and no new one follows.
        _musicLoader.ClearRequest();
        if (music.Length == 0) Run(ChooseDefault());
        else _musicLoader.Request(music);
    }

    private IEnumerator<Wait> ChooseDefault()
    {
        yield return Wait.EndOfFrame;
        OnMusicLoaded();
    }

    private void OnMusicLoaded()
    {
        ThinkingOverlay.Hide();
        // The settings keep null for the default, this screen keeps "". The two are translated
        // here and wherever the setting is read back.
        Settings.SetSelectedMusic(_currentMusic.Length > 0 ? _currentMusic : null);
        ShowCurrent();
    }

    private void OnMusicFailed()
    {
        ThinkingOverlay.Hide();
        // Back to what is stored. If the failed piece stayed current, pressing it again would be
        // ignored and could not be tried anew.
        _currentMusic = Settings.SelectedMusic ?? "";
        UserWarningDropdown.TellOffline();
    }

    private void ShowCurrent()
    {
        foreach (var button in _buttons) button.SetSelected(button.Data == _currentMusic);
    }
}
