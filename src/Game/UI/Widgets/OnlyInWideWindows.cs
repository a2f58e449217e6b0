using MAVRO.Engine.UI;

namespace MAVRO.UI.Widgets;

/// <summary>Fills what a wide window leaves free beside a screen. On a phone there is nothing to fill.</summary>
public sealed class OnlyInWideWindows : Component
{
    [Authored] private SceneObject _filling;

    protected override void OnEnabled() => Look();
    protected override void OnUpdate() => Look();

    private void Look() => _filling.Active = ((Rect)Transform).Size is var size && size.X > size.Y;
}
