/*
 * Both calls take a context name and return without any effect.
 */
namespace MAVRO.UI.Tooltips;

/// <summary>Shows tooltips.</summary>
public partial class TooltipManager
{
    public void TryShowTooltips(string context) { }
    public void HideTooltips(string context) { }
}
