/*
 * Fills a row of a recycled list from its index alone: the rank, a made-up player's name and a
 * score that falls by 1177 a row.
 */
using System.Text;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Base.Texts;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.UI.Common;

namespace MAVRO.DevTools.Gallery;

/// <summary>A row of a ranking. Filling it makes no garbage, so the list may scroll as fast as it likes.</summary>
public sealed class GalleryRow : UIRecycleScrollingElement
{
    private const int BestScore = 1_204_580, Distance = 1_177;

    /// <summary>
    /// Shared by all rows and used twice in Show, so the rank must reach its label before the score
    /// is built.
    /// </summary>
    private static readonly StringBuilder _text = new();
    private static readonly MetaPlayer _player = new();

    [Authored] private Label _number, _who, _score;
    [Authored] private SceneObject _ownGround;

    public void Show(int index, bool isOwn)
    {
        _player.FakeDataIndex = index;
        _number.SetText(_text.CleanAndConcat(index + 1));
        _who.Text = LocalizationHelper.GetMetaPlayerName(_player);
        _text.CleanAndConcat(BestScore - index * Distance);
        // Goes from the right, so that an insertion doesn't shift the places still to come:
        // 1204580 becomes 1204,580 at 4, then 1,204,580 at 1. Stopping at 0 avoids a leading
        // separator.
        for (var i = _text.Length - 3; i > 0; i -= 3) _text.Insert(i, AppManagers.Localization.CurrentCulture.NumberFormat.NumberGroupSeparator);
        _score.SetText(_text);
        _ownGround.Active = isOwn;
    }
}
