/*
 * Fills what ranking rows have in common: place, name, colours and picture; subclasses add the
 * score. A row is used again for other players, so BuildWidget releases the former picture before
 * it takes the new player, and CleanupElement releases it and forgets the player.
 */
using MAVRO.Accounts.Friends;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;

namespace MAVRO.Screens.Rankings;

/// <summary>A player in a ranking: place, face and name. What their score is, each kind of ranking knows itself.</summary>
public abstract class ScoreWidget<T> : UIRecycleScrollingElement where T : MetaPlayer
{
    [Authored] private Color _meColor = Color.White, _meTextColor = Color.White;

    /// <summary>Of the rows, in turn.</summary>
    [Authored] private Color[] _alternatingColors = [Color.White];
    [Authored] private Color _defaultTextColor = Color.White;
    [Authored] private Image _backgroundImage;
    [Authored] private ProfileImageLoaderWidget _profileImage;
    [Authored] private Label _playerPositionText, _playerNameText;
    [Authored] protected NumberLocalized _playerScoreText;

    /// <summary>
    /// Null before the first build, after a cleanup, or when the row was built without a player.
    /// </summary>
    public T? MetaPlayer { get; private set; }

    /// <param name="position">The best has 0.</param>
    public virtual void BuildWidget(T? player, int position)
    {
        _profileImage.ReleaseImageLoad();
        MetaPlayer = player;
        _playerPositionText.Text = (position + 1).ToFormattedNumber();
        (_playerNameText.IsLiteral, _playerNameText.Text) = (true, player == null ? "" : LocalizationHelper.GetMetaPlayerName(player)); // written by others
        // The player's own colour goes before the pattern. With two colours, positions 0, 2 and 4
        // get the first; the array needs at least one.
        SetBackgroundColor(player is { IsMe: true } ? _meColor : _alternatingColors[position % _alternatingColors.Length]);
        SetTextColor(player is { IsMe: true } ? _meTextColor : _defaultTextColor);
        // The row still stands, with its place and an empty name, but asks for no picture.
        if (player == null) AppLegacyLoggers.Instance.UI.ErrorFormat(" Metaplayer data null for player in position {0}", position);
        RefreshImage();
    }

    public void RefreshImage()
    {
        if (MetaPlayer != null) _profileImage.SetData(MetaPlayer);
    }

    /// <summary>
    /// Drops only the reference; the texts stay until the next build.
    /// </summary>
    public void CleanupPlayerData() => MetaPlayer = null;

    public override void CleanupElement()
    {
        _profileImage.ReleaseImageLoad();
        CleanupPlayerData();
    }

    protected virtual void SetBackgroundColor(Color color) => _backgroundImage.Color = color;

    protected virtual void SetTextColor(Color color)
    {
        _playerNameText.Color = color;
        _playerScoreText.SetColor(color);
    }

    /// <summary>
    /// When the row is destroyed, the picture widget may be gone before it.
    /// </summary>
    protected override void OnDestroyed() => _profileImage.OrNull()?.ReleaseImageLoad();
}
