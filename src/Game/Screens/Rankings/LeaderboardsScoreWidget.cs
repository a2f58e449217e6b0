/*
 * Fills a leaderboard row and, for a friend, shows how near that friend's runs are to a reward.
 * BuildWidget writes the row and remembers the player if they are a friend; UpdateFriendCollect
 * then picks between the collect button, the progress bar and neither. CollectFriendRunReward
 * hands the friend to the leaderboards manager and repeats that choice, so the row need not be
 * rebuilt.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Accounts.Leaderboards;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Rankings;

/// <summary>A friend in the ranking. A few runs of theirs bring coins.</summary>
public sealed class LeaderboardsScoreWidget : ScoreWidget<LeaderboardMetaPlayer>
{
    public const string FriendRunKey = "ui.friends.runs";

    /// <summary>Behind the places of the best three.</summary>
    [Authored] private SceneObject? _positionBackground;
    [Authored] private Label? _positionBackgroundText;
    [Authored] private MAVROButton _collectButton;
    [Authored] private ProgressBar _playerRunProgressBar;
    [Authored] private Label _playerRunProgressBarLabel;

    private FriendMetaPlayer? _friendMetaPlayer;

    public override void BuildWidget(LeaderboardMetaPlayer? player, int position)
    {
        base.BuildWidget(player, position);
        // Null for any other kind of player, which also forgets the friend of an earlier build, so
        // that the button can't collect for somebody no longer shown.
        _friendMetaPlayer = player as FriendMetaPlayer;
        _positionBackground.OrNull()?.Active = position < 3;
        if (_positionBackgroundText.IsAlive()) _positionBackgroundText.Text = (position + 1).ToFormattedNumber();
        _playerScoreText.SetValue(player?.Highscore ?? 0);
        UpdateFriendCollect();
    }

    public void UpdateFriendCollect()
    {
        var isReady = _friendMetaPlayer?.IsReadyToCollect(LeaderboardsManager.FriendRunsNeeded) == true;
        _collectButton.SceneObject.Active = isReady;
        _playerRunProgressBar.SceneObject.Active = !isReady && _friendMetaPlayer is { IsMe: false };
        if (isReady || _friendMetaPlayer is not { IsMe: false } friend) return;
        _playerRunProgressBarLabel.Text = AppManagers.Localization.FormatString(FriendRunKey, friend.RunsSinceLastCollect, LeaderboardsManager.FriendRunsNeeded);
        // The cast keeps the fraction: 2 runs of a needed 3 would give 0.67, where whole-number
        // division gives 0.
        _playerRunProgressBar.Value = (float)friend.RunsSinceLastCollect / LeaderboardsManager.FriendRunsNeeded;
    }

    [Authored]
    public void CollectFriendRunReward()
    {
        if (_friendMetaPlayer == null) return;
        AppManagers.Leaderboards.CollectFriendRun(_friendMetaPlayer);
        UpdateFriendCollect();
    }
}
