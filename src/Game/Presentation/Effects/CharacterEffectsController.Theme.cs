/*
 * Gives the effects of a character the look of the current theme. SetTheme recolours dirt and
 * leaves, destroys the effects of the last theme and copies in the new ones. OnUpdate then drives
 * those copies each frame.
 */
using MAVRO.Presentation.ThemeEffects;
using MAVRO.Track.Themes;

namespace MAVRO.Presentation.Effects;

public sealed partial class CharacterEffectsController
{
    private readonly List<ThemeEffect> _themeEffects = [];
    private ThemeConfig? _currentTheme;

    /// <summary>Dust and leaves take the colours of the city, and its own effects those of the last one's place.</summary>
    public void SetTheme(ThemeConfig? theme)
    {
        // Kept because PrepareForRun may make dirt and leaves later, and then calls ApplyTheme
        // again.
        _currentTheme = theme;
        ApplyTheme();
        foreach (var effect in _themeEffects) effect.OrNull()?.SceneObject.Destroy();
        _themeEffects.Clear();
        foreach (var template in theme?.ThemeEffects ?? [])
        {
            var effect = template.Copy(EffectsRoot.SceneObject);
            effect.Initialize(EffectsRoot);
            _themeEffects.Add(effect);
        }
    }

    protected override void OnUpdate()
    {
        foreach (var effect in _themeEffects) effect.UpdateEffect();
    }

    partial void ApplyTheme()
    {
        // Without a theme, dirt and leaves keep the colours they have.
        if (_currentTheme is not { } theme) return;
        _rollDirtEffect.OrNull()?.SetColors(theme.RollDirtRockColor, theme.RollDirtDustColorMin, theme.RollDirtDustColorMax);
        _bushLeavesEffect.OrNull()?.SetColor(theme.BushCollisionColor);
    }
}
