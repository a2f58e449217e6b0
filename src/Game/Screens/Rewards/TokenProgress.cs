/*
 * Shows a character's picture with the tokens collected out of those needed, as text and as a bar.
 */
using System.Globalization;
using MAVRO.Content.Assets;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Text;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Rewards;

/// <summary>How far one is with the keepsakes for a courier.</summary>
public sealed class TokenProgress : Component
{
    [Authored] private ProgressBar _bar;
    [Authored] private Label _text;
    [Authored] private SceneObject _who;
    [Authored] private ImageLoader _face;

    public void Show(CharacterOutfitIdentifier who, int current, int needed)
    {
        (SceneObject.Active, _who.Active) = (true, true);
        _text.Text = string.Create(CultureInfo.InvariantCulture, $"{current}/{needed}");
        // The cast keeps the fraction: 3 of 4 gives 0.75, not 0. When nothing is needed the bar is
        // full, and nothing is divided by zero.
        _bar.Value = needed > 0 ? (float)current / needed : 1;
        // Without an outfit, or with the default one, the picture is named after the character
        // alone.
        _face.Request(string.IsNullOrEmpty(who.Outfit) || who.IsDefault ? $"pictures/icons/{who.Character}" : $"pictures/icons/{who.Character}_{who.Outfit}");
    }

    protected override void OnDisabled() => _who.Active = false;
}
