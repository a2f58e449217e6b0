using MAVRO.Base.Geometry;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.UI.Widgets;

/// <summary>Hears of clicks on the links of a text.</summary>
public sealed class RichTextClickLink : Component, IPointerClick
{
    [Authored] private Label? _textComponent;

    /// <summary>The link's id and its place in the text.</summary>
    public ListenerList<Action<string, int>> OnLinkClicked { get; } = new(1);

    public void OnPointerClick(PointerData pointer)
    {
        _textComponent ??= SceneObject.Get<Label>();
        if (_textComponent == null || CanvasList.FindPoint(_textComponent.Rect, pointer.Position, pointer.PressCamera) is not { } point) return;
        if (_textComponent.FindLink(point) is >= 0 and var index) OnLinkClicked.Raise(_textComponent.GetLink(index), index);
    }
}

public static class RichTextExtensions
{
    /// <summary>What is no colour changes nothing.</summary>
    public static void TrySetHtmlColor(this Label label, string colorRGB)
    {
        if (ColorHelper.TryParseHTMLColor(colorRGB, out var color)) label.Color = color;
    }
}
