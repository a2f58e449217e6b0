namespace MAVRO.UI.Tooltips;

public sealed class GenericTooltip : GenericBaseTooltip<GenericTooltipData>
{
    [Authored] private TooltipArrowAnchor _testAnchor;

    public static GenericTooltipData CreateData(ITooltipLocale locale, TooltipArrowAnchor anchor) => new() { LocalizedText = locale, Anchor = anchor };

    /// <summary>For authors: puts the arrow where the template asks for it.</summary>
    [Authored] public void DebugAnchorPos() => SetAnchorPoint(_testAnchor);
}
