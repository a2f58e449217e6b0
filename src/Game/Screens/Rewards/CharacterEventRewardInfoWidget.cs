using System.Globalization;
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Rewards;

/// <summary>Says for whom a box of the character hunt came.</summary>
public sealed class CharacterEventRewardInfoWidget : Component
{
    private const string CharacterHuntNameCompletedKey = "ui.rewardDetails.nameCompleted";

    /// <summary>Where the name isn't known any more.</summary>
    [Authored] private SceneObject? _fallbackTitle;
    [Authored] private Label _formattedIndexText, _nameText;
    [Authored] private string _indexFormat = "#{0}";
    [Authored] private Color _rewardIndexColor = Color.White;

    /// <param name="index">In the hunt, from 0.</param>
    public void Populate(string? name, int index)
    {
        var isKnown = !string.IsNullOrEmpty(name);
        _fallbackTitle.OrNull()?.Active = !isKnown;
        _formattedIndexText.SceneObject.Active = _nameText.SceneObject.Active = isKnown;
        if (!isKnown) return;
        var number = string.Format(CultureInfo.InvariantCulture, _indexFormat, index + 1);
        _formattedIndexText.Text = AppManagers.Localization.FormatString(CharacterHuntNameCompletedKey, UIHelper.ColorText(number, _rewardIndexColor));
        _nameText.Text = name!;
    }
}
