/*
 * Shows one player's row and passes clicks on medal and multiplier to the callbacks it was given,
 * together with the player and an anchor for the tooltip. TopRunPanel calls BuildWidget first,
 * then SetupMedal or Clear, then SetupMultiplier. The same row is filled again for other players,
 * so each of these steps replaces what was there.
 */
using MAVRO.Challenges.TopRun;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rankings;

namespace MAVRO.Screens.RoofRace;

/// <summary>Somebody in the race: with last week's medal, and the multiplier that the best run was made with.</summary>
public sealed class TopRunScoreWidget : ScoreWidget<TournamentMetaPlayer>
{
    [Authored] private TopRunMedalWidget _playerMedal;
    [Authored] private Transform _medalPopupAnchor, _multiplierPopupAnchor;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;
    [Authored] private bool _refreshOnEnable;

    /// <summary>
    /// One delegate for the life of the row: the medal removes and adds this same one, so refilling
    /// the row does not pile up listeners.
    /// </summary>
    private readonly Action _medalClicked;
    private Action<TournamentMetaPlayer, Transform>? _medalCallback, _multiplierCallback;

    public TopRunScoreWidget() => _medalClicked = OnMedalClicked;

    public override void BuildWidget(TournamentMetaPlayer? player, int position)
    {
        base.BuildWidget(player, position);
        // Without a player the score reads 0.
        _playerScoreText.SetValue(player?.scores.current ?? 0);
    }

    /// <summary>Asks for the player's picture again. All else stays.</summary>
    public void RefreshWidget() => RefreshImage();

    public void SetRefreshOnEnable(bool refresh) => _refreshOnEnable = refresh;

    /// <param name="callback">Hears whose medal was touched, and where.</param>
    public void SetupMedal(Sprite? medal, Action<TournamentMetaPlayer, Transform> callback)
    {
        _playerMedal.SetMedalSprite(medal);
        _playerMedal.SetMedalClickedListener(_medalClicked);
        _medalCallback = callback;
    }

    public void Clear()
    {
        _playerMedal.SetMedalSprite(null);
        // The button keeps its listener, but OnMedalClicked finds no callback and does nothing.
        _medalCallback = null;
    }

    public void SetupMultiplier(Action<TournamentMetaPlayer, Transform> callback)
    {
        // A row without this widget keeps no callback either, so OnMultiplierClicked has nothing
        // to call.
        if (!_multiplierWidget.IsAlive()) return;
        _multiplierWidget.SetMultiplier(MetaPlayer?.GetMultiplier() ?? 0);
        _multiplierCallback = callback;
    }

    [Authored]
    public void OnMultiplierClicked()
    {
        if (MetaPlayer != null) _multiplierCallback?.Invoke(MetaPlayer, _multiplierPopupAnchor);
    }

    protected override void OnEnabled()
    {
        // Set for the frozen copies of the player's row, which get their picture anew whenever
        // they are switched on.
        if (_refreshOnEnable) RefreshWidget();
    }

    private void OnMedalClicked()
    {
        if (MetaPlayer != null) _medalCallback?.Invoke(MetaPlayer, _medalPopupAnchor);
    }
}
