/*
 * Holds the advert buttons of the developer panel. The one for user data sets its text at the
 * start; a click announces the copy in a banner and then puts that text on the clipboard.
 */
using MAVRO.Base.Ads.Providers;
using MAVRO.Base.Texts;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Panel;

/// <summary>Copies what the advert service knows of the player.</summary>
public sealed class AdUserDataButton : MAVROButton
{
    [Authored] private Label _labelUserData;
    private string _userDataString = "";

    /// <summary>
    /// Label and field are set together, so what is copied is what can be read on the button.
    /// </summary>
    protected override void OnStarted() => _labelUserData.Text = _userDataString = "-";

    protected override void Clicked()
    {
        base.Clicked();
        EventProvider.Ui_DropdownShown.DispatchEvent("Copied Advertising ID to clipboard.");
        _userDataString.CopyToClipboard();
    }
}

/// <summary>Stands for one network of adverts.</summary>
public sealed class AdAdapterToggle : MAVROButton
{
    [Authored] private Image? _toggleImage;
    [Authored] private Sprite? _enableSprite, _disableSprite;
    private AdAdapter _adapter = AdAdapter.Empty;
}

/// <summary>Stands for adverts between screens.</summary>
public sealed class InterstitialEnableToggle : MAVROButton
{
    [Authored] private Image? _toggleImage;
    [Authored] private Sprite? _enableSprite, _disableSprite;
}
