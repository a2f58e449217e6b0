/*
 * Counts the score, coins and keys of a finished run up on the result screen, with sounds, flying
 * coins and a progress widget. Init comes first, as it picks the progress widget that the count
 * drives. StartSequence then builds one tween sequence whose steps write through WriteScore,
 * WriteCoins and WriteKeys, so the _current fields hold what is on show. It ends by itself in End,
 * early in Finish, or without notice in KillSequence. EndRunSequenceUIFeedback makes the count one
 * step of a feedback queue and terminates on OnSequenceDone.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Feedback;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Results;

/// <summary>Counts up what the run has brought: first the score, then the coins, then the keys.</summary>
public sealed class EndRunSequence : Component
{
    [Authored] private EndRunCoinWidget _endRunCoinWidget;

    /// <summary>What the run has added. One of the two shows.</summary>
    [Authored] private BaseProgressWidget? _seasonHuntProgress;

    /// <inheritdoc cref="_seasonHuntProgress"/>
    [Authored] private ChallengeProgressWidget? _challengeProgress;
    [Authored] private Label _scoreValueText, _coinValueText;
    [Authored] private Label? _keyValueText;

    /// <summary>Coins on their way to where they are counted. It shows them once whenever it is switched on.</summary>
    [Authored] private SceneObject? _coinFlight;
    [Authored] private bool _splitScoreFromCoinScore = true;
    [Authored] private Color _coinsColorAfterDoubling = new(1, 0.922f, 0.016f);
    [Authored] private float _initialDelay = 0.5f, _multiplierPopDelay = 0.5f, _pauseBetweenCount = 0.5f, _bonusCoinDelay = 0.2f, _colorChangeTime = 0.2f;
    [Authored] private float _scoreCountTimePerThousand = 0.2f, _minScoreCountTime = 0.5f, _scoreCountTimeCap = 2;
    [Authored] private float _coinCountTimePerHundred = 0.2f, _minCoinCountTime = 0.5f, _coinCountTimeCap = 0.2f;
    [Authored] private float _keysCountTimePerHundred = 0.2f, _minKeysCounttime = 0.5f, _keysCountTimeCap = 0.2f;
    private BaseProgressWidget? _progressWidget;
    private Sequence? _endRunSequence;
    /// <summary>
    /// Tweens start from these and write them back, and durations are worked out from them, so they
    /// have to be right before a count is built.
    /// </summary>
    private int _currentScore, _currentCoins, _currentKeys;
    private float _totalScoreCountDuration;

    /// <summary>
    /// Raised by End and Finish. SkipToEnd and KillSequence stay silent, so a feedback step waiting
    /// for the end needs Finish.
    /// </summary>
    public event Action? OnSequenceDone;

    /// <summary>Somebody could be waiting for its end.</summary>
    public bool IsCounting { get; private set; }

    private static RunSessionData Record => AppManagers.CoreRunner.RunSessionData;
    private static int Score => Record.Points.Current.Value;
    private static int ScoreWithCoins => Record.EndGamePoints.Current.Value;
    private static int CoinsPickedUp => Record.Coins.Current.Value;
    private static int CoinsWithBonus => Record.TotalCoins;
    private static int KeysPickedUp => Record.AvailableKeysForUse;

    /// <summary>Shows how it stands before anything is counted.</summary>
    public void Init()
    {
        var isForChallenge = AppManagers.Scenes.GetInfo<ChallengeInfo>().HasNonDefaultChallenge();
        _progressWidget = isForChallenge ? _challengeProgress : _seasonHuntProgress;
        _challengeProgress.OrNull()?.SceneObject.Active = isForChallenge;
        _seasonHuntProgress.OrNull()?.SceneObject.Active = !isForChallenge;
        _progressWidget.OrNull()?.PrepareProgressAnimation();
        _totalScoreCountDuration = 0;
        if (EndRunCoinWidget.OwnsCoinDoubler) _coinValueText.Color = _coinsColorAfterDoubling;
        Write();
        if (EndRunCoinWidget.OwnsCoinDoubler) _endRunCoinWidget.ShowCoinDoubler();
    }

    public void StartSequence()
    {
        // Set at the start of the count, not at its end: when the screen is built again,
        // EndRunSlice sees it and calls SkipToEnd rather than count anew.
        AppManagers.CoreRunner.HasSeenEndScreen = true;
        KillSequence();
        // Split, with 5,000 points, 5,400 with coins, and 40 coins: the score runs to 5,000, then
        // the coins run to 40 while the score goes on to 5,400. Unsplit, both run together in one
        // step. Without coins the score is counted alone.
        var countsApart = _splitScoreFromCoinScore || CoinsPickedUp < 1;
        var first = countsApart ? CountScore(Math.Min(Score, ScoreWithCoins), ScoreDuration(Score)) : CountCoinsAndScore();
        var second = _splitScoreFromCoinScore && CoinsPickedUp > 0 ? CountCoinsAndScore() : null;
        // Time of the counts alone, without the delays and the pause. AnimateProgress reads it
        // once the sequence gets there, so it is set before.
        _totalScoreCountDuration = (float)(first.Length + (second?.Length ?? 0));
        _progressWidget.OrNull()?.PrepareProgressAnimation();
        _endRunSequence = new Sequence(this).Interval(_initialDelay + _multiplierPopDelay).Call(AnimateProgress).Append(first).Interval(_pauseBetweenCount);
        if (second != null) _endRunSequence.Append(second);
        if (KeysPickedUp > 0) _endRunSequence.Append(CountKeys());
        _endRunSequence.Call(End).Unscaled();
        IsCounting = true;
    }

    /// <summary>All at once, for whoever doesn't wait.</summary>
    public void Finish()
    {
        SkipToEnd();
        OnSequenceDone.Raise();
    }

    public void SkipToEnd()
    {
        // Stopped first, or a running tween would write over the final figures.
        KillSequence();
        (_currentScore, _currentCoins, _currentKeys) = (ScoreWithCoins, CoinsWithBonus, KeysPickedUp);
        Write();
        if (EndRunCoinWidget.HasGivenBonusCoins) _coinValueText.Color = _coinsColorAfterDoubling;
        EventProvider.Audio_StopCoinCountup.DispatchEvent();
        _progressWidget.OrNull()?.ShowProgress();
        _endRunCoinWidget.SequenceEnded();
    }

    /// <summary>The same again, from the coins of the run to those with the bonus.</summary>
    public void ShowBonusCoins()
    {
        // OnAdWatched has added the bonus by now, so the coins go back to those picked up and run
        // to the total. No End follows: IsCounting stays false and OnSequenceDone is not raised a
        // second time.
        KillSequence();
        (_currentScore, _currentCoins) = (ScoreWithCoins, CoinsPickedUp);
        Write();
        _endRunSequence = new Sequence(this).Interval(_bonusCoinDelay)
            .Append(CountCoins(CoinsWithBonus))
            .Join(_coinValueText.ColorTo(_coinsColorAfterDoubling, _colorChangeTime));
        _endRunSequence.Unscaled();
    }

    public void KillSequence()
    {
        // The stop is otherwise the last call of a coin count, which a count cut short never
        // reaches.
        if (_endRunSequence is { IsPlaying: true }) EventProvider.Audio_StopCoinCountup.DispatchEvent();
        _endRunSequence?.Kill();
        (_endRunSequence, IsCounting) = (null, false);
    }

    /// <summary>The more there is, the longer it takes, up to a limit.</summary>
    private static float Duration(int difference, int unit, float perUnit, float least, float cap) => MathF.Min(cap, least + perUnit * (difference / unit));

    /// <summary>
    /// Whole thousands matter: 3,500 points from zero take 0.5 + 0.2 × 3 = 1.1 seconds with the
    /// default values. From 8,000 on the sum passes 2 and the cap holds.
    /// </summary>
    private float ScoreDuration(int target) => Duration(target - _currentScore, 1000, _scoreCountTimePerThousand, _minScoreCountTime, _scoreCountTimeCap);

    private Tween CountScore(int target, float seconds) => Tween.To(this, static s => s._currentScore, static (s, value) => s.WriteScore(value), target, seconds);

    private Sequence CountCoins(int target)
    {
        // Fixed when the sequence is built, not when it plays, from the coins on show at that
        // moment.
        var seconds = Duration(target - _currentCoins, 100, _coinCountTimePerHundred, _minCoinCountTime, _coinCountTimeCap);
        return new Sequence(this).Call(() => StartCoins(seconds))
            .Append(Tween.To(this, static s => s._currentCoins, static (s, value) => s.WriteCoins(value), target, seconds))
            .Call(EventProvider.Audio_StopCoinCountup.DispatchEvent);
    }

    private void StartCoins(float seconds)
    {
        EventProvider.Audio_CoinCountup.DispatchEvent(seconds);
        if (!_coinFlight.IsAlive()) return;
        // Off and on again, as it plays on being switched on: the bonus count would show no flight
        // if it were still on from the first.
        _coinFlight.Active = false;
        _coinFlight.Active = true;
    }

    private Sequence CountKeys()
    {
        var seconds = Duration(KeysPickedUp - _currentKeys, 100, _keysCountTimePerHundred, _minKeysCounttime, _keysCountTimeCap);
        return new Sequence(this).Call(() => EventProvider.Audio_KeyCountup.DispatchEvent(seconds))
            .Append(Tween.To(this, static s => s._currentKeys, static (s, value) => s.WriteKeys(value), KeysPickedUp, seconds))
            .Call(EventProvider.Audio_StopKeyCountup.DispatchEvent);
    }

    private Sequence CountCoinsAndScore()
    {
        var coins = CountCoins(CoinsPickedUp);
        // The score takes the time of the coins, not one of its own, so that both arrive together.
        return new Sequence(this).Append(coins).Join(CountScore(ScoreWithCoins, (float)coins.Length));
    }

    private void AnimateProgress()
    {
        if (!_progressWidget.IsAlive()) return;
        if (_progressWidget.CurrentProgress is { HasUnclaimedReward: true }) Run(PopClaimButton());
        _progressWidget.AnimateProgress(_totalScoreCountDuration);
    }

    private IEnumerator<Wait> PopClaimButton()
    {
        // Real time, as the sequence is unscaled too: a slowed game clock would pull the two
        // apart.
        yield return Wait.RealSeconds(_totalScoreCountDuration);
        _progressWidget!.PlayClaimButtonPopAnimation();
    }

    private void End()
    {
        // Cleared before anybody is told: IsReadyToLeave would call Finish on a count still marked
        // as running, and raise OnSequenceDone again.
        IsCounting = false;
        _endRunCoinWidget.SequenceEnded();
        OnSequenceDone.Raise();
    }

    private void Write()
    {
        WriteScore(_currentScore);
        WriteCoins(_currentCoins);
        WriteKeys(_currentKeys);
    }

    private void WriteScore(int value)
    {
        _currentScore = value;
        _scoreValueText.Text = value.ToFormattedNumber();
    }

    private void WriteCoins(int value)
    {
        _currentCoins = value;
        _coinValueText.Text = value.ToFormattedNumber();
    }

    private void WriteKeys(int value)
    {
        _currentKeys = value;
        if (_keyValueText.IsAlive()) _keyValueText.Text = value.ToFormattedNumber();
    }
}

/// <summary>The count as one step of what happens after a run.</summary>
public sealed class EndRunSequenceUIFeedback(EndRunSequence sequence) : UIEnqueueFeedback
{
    public override void Execute()
    {
        // Listens before the start, so the end can't be missed. A Finish from a button closes this
        // step just as End does.
        sequence.OnSequenceDone += Terminate;
        sequence.StartSequence();
    }

    public override void Dismiss()
    {
        sequence.OnSequenceDone -= Terminate;
        sequence.KillSequence();
    }
}
