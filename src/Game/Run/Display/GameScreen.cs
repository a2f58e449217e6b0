/*
 * Keeps the display of a run up to date. PrepareShow writes everything afresh; after that, changes
 * in the session data rewrite coins and points, each only if its number differs from the one last
 * written. The power-up indicators report when they are shown and hidden, and those in view are
 * kept in a list and laid out in two columns. The pause button fades out while a set of missions
 * can be claimed.
 */
using System.Text;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Texts;
using MAVRO.Challenges.Data;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Run.Boosters;
using MAVRO.Run.Revive;
using MAVRO.Run.Scoring;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Display;

/// <summary>What the player sees over the run: score, coins, multiplier, powers, boosters.</summary>
public sealed class GameScreen : Slice
{
    /// <summary>
    /// Stands for nothing written yet, so that even a 0 counts as a change and gets written.
    /// </summary>
    private const int Unknown = -1;
    private const uint ScoreDigits = 6;

    private static readonly int _hop = Animator.IdOf("Hop");

    [Authored] private BoosterPanel? _boosterPanel;
    [Authored] private Label _coinsText;

    /// <summary>Hops with each coin.</summary>
    [Authored] private Animator? _coinSign;
    [Authored] private RichTextAutoSizeHelper _autoSizedScoreText;
    [Authored] private ScoreMultiplierEffects _scoreMultiplierEffects;
    [Authored] private SceneObject _pauseButton;
    [Authored] private CanvasGroup _pauseButtonCanvas;
    [Authored] private float _fadeDuration = 0.5f, _fadeDelay = 0.3f;
    [Authored] private List<PowerupIndicator> _powerupIndicators = [];

    /// <summary>Where the indicator with the most time left stands. The others follow beside it and above.</summary>
    [Authored] private Rect? _powerupBasePos;

    /// <summary>In a wide window the second column goes out to the other edge: the middle belongs to the runner.</summary>
    [Authored] private float _powerupsOffsetX = 646;
    [Authored] private float _powerupsOffsetY = 220;

    /// <summary>For a run away from home, as long as nothing has interrupted it.</summary>
    [Authored] private ChallengeObjectiveBanner? _objectiveBanner;
    private readonly List<PowerupIndicator> _activeIndicators = new(8);
    /// <summary>
    /// One buffer for coins, points and the multiplier effects: fill it and hand it to a label in
    /// one go, as the next writer empties it.
    /// </summary>
    private readonly StringBuilder _stringBuilder = new(16);
    private int _lastCoinPickup = Unknown, _lastPointsEarned = Unknown;
    private Vector2 _basePosition;
    private Tween? _pauseButtonTween;

    private static RunSessionData Record => AppManagers.CoreRunner.RunSessionData;

    public override void PrepareShow()
    {
        base.PrepareShow();
        SceneObject.Anticipate();
        (_lastCoinPickup, _lastPointsEarned) = (Unknown, Unknown);
        _scoreMultiplierEffects.Initialize(_stringBuilder);
        WriteCoins();
        WritePoints();
        _boosterPanel.OrNull()?.Prepare();
        UpdatePauseButton();
        ShowObjective();
        ListenWhileShown(EventProvider.State_CharacterDied, HidePauseButton);
        ListenWhileShown(AppManagers.Missions.OnMissionSetClaimable, UpdatePauseButton);
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        UpdatePauseButton();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _pauseButtonTween?.Kill();
    }

    [Authored] public void PauseButtonClicked() => EventProvider.State_PlayerPausedRun.DispatchEvent();

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!_powerupBasePos.IsAlive()) return;
        _basePosition = _powerupBasePos.AnchoredPosition;
        if (_powerupBasePos.SceneObject.Parent?.Transform is Rect foot) foot.Resized += LayOutIndicators; // its width is known after the first frame
    }

    protected override void OnEnabled()
    {
        foreach (var indicator in _powerupIndicators)
        {
            indicator.Initialize();
            Listen(indicator.Shown, OnIndicatorShown);
            Listen(indicator.Hidden, OnIndicatorHidden);
            // An indicator may have been shown before this screen listened. Contains keeps it from
            // standing in the list twice when the screen is enabled once more.
            if (indicator.IsShown && !_activeIndicators.Contains(indicator)) _activeIndicators.Add(indicator);
        }
        // These hold for later runs too, because the session data is emptied and not replaced.
        Listen(Record.Coins.Current.OnChanged, WriteCoins);
        Listen(Record.Points.Current.OnChanged, WritePoints);
        LayOutIndicators();
    }

    protected override void OnDisabled() => (_lastCoinPickup, _lastPointsEarned) = (Unknown, Unknown);

    private void WriteCoins()
    {
        var coins = Record.Coins.Current.Value;
        if (coins == _lastCoinPickup) return;
        // From 12 to 13 it hops. It doesn't for the first number written, nor when a reset takes
        // 13 back to 0.
        if (_lastCoinPickup != Unknown && coins > _lastCoinPickup) _coinSign?.SetTrigger(_hop);
        _lastCoinPickup = coins;
        _stringBuilder.CleanAndConcat(coins);
        _coinsText.SetText(_stringBuilder);
    }

    private void WritePoints()
    {
        var points = Record.Points.Current.Value;
        if (points == _lastPointsEarned) return;
        _lastPointsEarned = points;
        _stringBuilder.CleanAndConcat(points, ScoreDigits);
        _autoSizedScoreText.SetRapidNumberText(_stringBuilder);
    }

    /// <summary>A finished set of missions waits to be collected: nobody should do that in the middle of a run.</summary>
    private void UpdatePauseButton()
    {
        // Starts from a visible button each time: an earlier fade may be under way or have left it
        // at 0.
        _pauseButtonTween?.Kill();
        _pauseButtonCanvas.Alpha = 1;
        _pauseButtonCanvas.SceneObject.Active = true;
        // With the default times the button has faded after 0.8 seconds: 0.3 of waiting and 0.5 of
        // fading.
        if (AppManagers.Missions.IsActiveSetClaimable) _pauseButtonTween = _pauseButtonCanvas.FadeTo(0, _fadeDuration).After(_fadeDelay).Unscaled();
    }

    private void ShowObjective()
    {
        if (!_objectiveBanner.IsAlive()) return;
        // A missing revive system counts as not revived.
        var isFresh = !Record.PausedRunOnce && SystemProvider.Instance.GetSystem<ReviveSystem>() is not { HasRevived: true };
        if (isFresh && AppManagers.Scenes.GetInfo<ChallengeInfo>() is { Challenge: { Default: false } challenge }) _objectiveBanner.Show(challenge);
        else _objectiveBanner.Hide();
    }

    private void HidePauseButton() => _pauseButton.Active = false;

    private void OnIndicatorShown(PowerupIndicator indicator)
    {
        if (!_activeIndicators.Contains(indicator)) _activeIndicators.Add(indicator);
        LayOutIndicators();
    }

    private void OnIndicatorHidden(PowerupIndicator indicator)
    {
        if (_activeIndicators.Remove(indicator)) LayOutIndicators();
    }

    private void LayOutIndicators()
    {
        if (_activeIndicators.Count == 0) return;
        var place = (Rect)_activeIndicators[0].Transform;
        // Leaves the same margin on both sides: with a base X of 20, a width of 300 and a parent
        // of 1600, the second column starts 1260 further on and ends at 1580. A parent of 900
        // would give only 560, so the default of 646 holds. The width of one indicator stands for
        // all.
        var offset = MathF.Max(_powerupsOffsetX, ((Rect)place.SceneObject.Parent!.Transform).Width - place.Width - 2 * _basePosition.X);
        // Fullest first. The order is only as fresh as the last layout: nothing here sorts again
        // while the indicators run down.
        _activeIndicators.Sort(static (a, b) => b.FillDegree.CompareTo(a.FillDegree));
        // Fills row by row: index 3 goes to the second column of the second row, one offset across
        // and one _powerupsOffsetY on.
        for (var i = 0; i < _activeIndicators.Count; i++)
            _activeIndicators[i].SetPosition(_basePosition.X + i % 2 * offset, _basePosition.Y + i / 2 * _powerupsOffsetY);
    }
}
