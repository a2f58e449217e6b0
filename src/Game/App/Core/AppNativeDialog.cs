using MAVRO.Platform.Overlay;

namespace MAVRO.App.Core;

/// <summary>Asks the player something before there are any screens.</summary>
public sealed class AppNativeDialog
{
    /// <summary>Completes when the player has pressed the one button.</summary>
    public Task ShowAlert(string title, string body, string confirmLabel) => Stage.Current.Part<LocalOverlay>().Ask(title, body, confirmLabel);
}
