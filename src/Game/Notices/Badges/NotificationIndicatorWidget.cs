/*
 * Switches scene objects on and off so that a badge shows the shared elements plus the one look
 * that fits its type, with a number where that look has a label.
 */
using System.Globalization;
using MAVRO.Engine.Text;

namespace MAVRO.Notices.Badges;

/// <summary>How a badge of one type looks.</summary>
[Authored]
public sealed class NotificationVisuals
{
    public UINotificationType Type;
    public SceneObject? VisualRoot;

    /// <summary>Says how many, from two on.</summary>
    public Label? ParameterText;
    public string ParameterDefaultValue = "";
}

/// <summary>Draws a badge. <c>ui/badge</c> has a look for every type.</summary>
public sealed class NotificationIndicatorWidget : Component
{
    [Authored] private SceneObject[] _commonElements = [];
    /// <summary>
    /// The first entry of a type is the one shown.
    /// </summary>
    [Authored] private NotificationVisuals[] _visualTypes = [];
    [Authored] private bool _hideOnAwake;

    public void HideNotification()
    {
        foreach (var element in _commonElements) element.Active = false;
        foreach (var visuals in _visualTypes) visuals.VisualRoot.OrNull()?.Active = false;
    }

    public void ShowNotification(UINotificationType type, int count)
    {
        // Clearing first means that None, or a type without a look, leaves nothing on show.
        HideNotification();
        if (type == UINotificationType.None || Array.Find(_visualTypes, visuals => visuals.Type == type) is not { } shown) return;
        foreach (var element in _commonElements) element.Active = true;
        shown.VisualRoot.OrNull()?.Active = true;
        // A count of 0 or 1 gives the default text, a count of 2 gives "2".
        if (shown.ParameterText.IsAlive()) shown.ParameterText.Text = count < 2 ? shown.ParameterDefaultValue : count.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnCreated()
    {
        if (_hideOnAwake) HideNotification();
    }
}
