namespace MAVRO.UI.Tooltips;

/// <summary>Shows tooltips.</summary>
public class TooltipManager;
