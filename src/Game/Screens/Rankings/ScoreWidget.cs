using MAVRO.Accounts.Friends;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Common;

namespace MAVRO.Screens.Rankings;

/// <summary>A player in a ranking: place, face, name and score.</summary>
public class ScoreWidget : UIRecycleScrollingElement
{
    [Authored] private Label _playerPositionText, _nameText, _scoreText;
    [Authored] private ProfileImageLoaderWidget _face;
    [Authored] private Image _background;
    [Authored] private Color _myColor = new(1, 1, 1), _color = new(1, 1, 1), _otherColor = new(1, 1, 1);

    /// <param name="position">The best has 0.</param>
    public virtual void BuildWidget(MetaPlayer player, int position)
    {
        _playerPositionText.Text = (position + 1).ToFormattedNumber();
        (_nameText.IsLiteral, _nameText.Text) = (true, LocalizationHelper.GetMetaPlayerName(player)); // written by others
        _scoreText.Text = player.GetScore().ToFormattedNumber();
        _background.Color = player.IsMe ? _myColor : position % 2 == 0 ? _color : _otherColor;
        _face.SetData(player);
    }

    public override void CleanupElement() => _face.ReleaseImageLoad();
}
