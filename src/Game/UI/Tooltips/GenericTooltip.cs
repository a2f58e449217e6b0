using MAVRO.App;

namespace MAVRO.UI.Tooltips;

public sealed class GenericTooltip : GenericBaseTooltip<GenericTooltipData>
{
    [Authored] private TooltipArrowAnchor _testAnchor;

    public static GenericTooltipData CreateData(ITooltipLocale locale, TooltipArrowAnchor anchor) => new() { LocalizedText = locale, Anchor = anchor };

    /// <summary>Says something beside a control, until somebody taps.</summary>
    public static void Tell(Transform at, Transform container, string key, TooltipArrowAnchor anchor) =>
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, at, container, CreateData(new TooltipLocalesRaw(key), anchor));

    /// <summary>For authors: puts the arrow where the template asks for it.</summary>
    [Authored] public void DebugAnchorPos() => SetAnchorPoint(_testAnchor);
}
