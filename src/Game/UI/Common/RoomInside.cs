using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.UI.Common;

/// <summary>The part of a popup that scrolls when the whole would be higher than the screen: as high as its content, or as there is room.</summary>
[Order(1)] // after those who fill it
public sealed class RoomInside : Component
{
    [Authored] private Rect _whole, _content;
    [Authored] private LayoutElement _window;

    /// <summary>That the popup keeps from the edges of the screen, together.</summary>
    [Authored] private float _margin = 120;

    /// <summary>A line or two can always be seen.</summary>
    [Authored] private float _leastHeight = 200;

    protected override void OnLateUpdate()
    {
        var canvas = SceneObject.GetAbove<Canvas>()!.Rect;
        var room = canvas.Height - _margin - (_whole.Height - ((Rect)Transform).Height);
        _window.PreferredHeight = Math.Min(_content.Height, Math.Max(room, _leastHeight));
    }
}
