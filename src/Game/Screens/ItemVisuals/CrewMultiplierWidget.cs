using MAVRO.App;
using MAVRO.Content.Localization;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a courier or a board adds for the season's crew, in stars.</summary>
public sealed class CrewMultiplierWidget : Component
{
    private const string BonusKey = "ui.challenge.crewBonus";

    [Authored] private SceneObject[] _stars = [];
    [Authored] private RichTextLocalized? _bonusText;

    public void ShowStars(int count)
    {
        for (var i = 0; i < _stars.Length; i++) _stars[i].Active = i < count;
    }

    /// <summary>Nothing at all for who isn't of the crew.</summary>
    public void ShowBonus(int bonus)
    {
        SceneObject.Active = bonus > 0;
        _bonusText.OrNull()?.SceneObject.Active = bonus > 0;
        ShowStars(bonus);
        if (bonus > 0) _bonusText.OrNull()?.SetText(() => AppManagers.Localization.FormatString(BonusKey, bonus));
    }
}
