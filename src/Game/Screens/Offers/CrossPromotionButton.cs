/*
 * Shows the icon of one cross promotion and opens another, related one when pressed. Initialize
 * has to succeed before a press does anything.
 */
using MAVRO.Ads.CrossPromotion;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;

namespace MAVRO.Screens.Offers;

/// <summary>A sign on the home screen that offers another game.</summary>
public sealed class CrossPromotionButton : Component
{
    [Authored] private ImageLoader _icon;
    [Authored] private ImageLoader? _background;
    /// <summary>
    /// Set together, so a check of the related one answers for both.
    /// </summary>
    private CrossPromotionPopupEntry? _entry, _relatedEntry;

    /// <param name="related">What it opens.</param>
    public void Initialize(CrossPromotionPopupEntry entry, CrossPromotionPopupEntry related)
    {
        if (entry.DisplayData is not { } display)
        {
            // Leaves before anything is set, so the earlier entries and pictures stay.
            AppLegacyLoggers.Instance.UI.Warning("No display data defined for " + entry.Id);
            return;
        }
        (_entry, _relatedEntry) = (entry, related);
        _background.OrNull()?.SceneObject.Active = !string.IsNullOrEmpty(display.BackgroundImageId);
        _background.OrNull()?.Request(display.BackgroundImageId);
        // An icon from outside goes before the built-in one, and its address serves as both
        // arguments.
        if (display.ExternalIconId is { Length: > 0 } url) _icon.RequestExternal(url, url);
        else _icon.Request(display.IconId);
    }

    [Authored]
    public void HandleButtonPressed()
    {
        if (_relatedEntry == null) return;
        // The entry on the sign is marked as seen, not the one it opens.
        AppManagers.CrossPromotions.MarkCrossPromoAsSeen(_entry!.Id);
        AppManagers.CrossPromotions.ShowCrossPromotionEntry(_relatedEntry);
    }
}
