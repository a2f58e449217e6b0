/*
 * Gives the shadow a new material whenever a theme loads: the theme's override, or the default if
 * it has none. It listens from creation until destruction.
 */
using MAVRO.Base.Components;
using MAVRO.Engine.Drawing;
using MAVRO.Track.Themes;

namespace MAVRO.Presentation.Effects;

/// <summary>Shadows in the colour of the city's light.</summary>
public sealed class ShadowThemeController : CacheBehavior
{
    [Authored] private Material _defaultMaterial;
    [Authored] private ShadowEffectController _shadowController;

    protected override void OnCreated() => ThemeSystem.Instance.NotifyOnThemeLoaded(OnThemeLoaded);
    protected override void OnDestroyed() => ThemeSystem.Instance.UnNotifyOnThemeLoaded(OnThemeLoaded);

    /// <summary>
    /// SetShadowMaterial clones what it gets, so fading the shadow doesn't recolour the theme's
    /// material.
    /// </summary>
    private void OnThemeLoaded(ThemeConfig theme) => _shadowController.SetShadowMaterial(theme.OverrideShadowMaterial ?? _defaultMaterial);
}
