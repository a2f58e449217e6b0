/*
 * Sets the aspect ratio to the sprite's width over its height, so 200 by 100 gives 2, whenever the
 * image shows another sprite.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.UI.Widgets;

/// <summary>For pictures that differ in shape: whichever is shown keeps its own.</summary>
public sealed class OwnProportions : Component
{
    [Authored] private Image _image;
    [Authored] private AspectRatio _ratio;
    private Sprite? _seen;

    protected override void OnEnabled() => Look();
    protected override void OnUpdate() => Look();

    private void Look()
    {
        // A sprite already seen is skipped, so the layout pass runs only on a change.
        if (_image.Sprite is not { } sprite || sprite == _seen) return;
        _seen = sprite;
        _ratio.Ratio = sprite.Width / (float)sprite.Height;
        LayoutPass.RunNow(SceneObject);
    }
}
