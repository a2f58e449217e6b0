using MAVRO.Track.Themes;

namespace MAVRO.Presentation.Effects;

public sealed partial class CharacterEffectsController
{
    private ThemeConfig? _currentTheme;

    /// <summary>Dust and leaves take the colours of the city.</summary>
    public void SetTheme(ThemeConfig? theme)
    {
        _currentTheme = theme;
        ApplyTheme();
    }

    partial void ApplyTheme()
    {
        if (_currentTheme is not { } theme) return;
        _rollDirtEffect.OrNull()?.SetColors(theme.RollDirtRockColor, theme.RollDirtDustColorMin, theme.RollDirtDustColorMax);
        _bushLeavesEffect.OrNull()?.SetColor(theme.BushCollisionColor);
    }
}
