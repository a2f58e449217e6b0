using MAVRO.App.Scenes;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>An image whose picture may arrive or change while it is shown. Without an image of its own it uses the one beside it.</summary>
public abstract class DynamicImage : Component
{
    [Authored] private Image? _image;

    /// <summary>What it shows was chosen by code, not by content.</summary>
    [Authored] protected bool _setAtRuntime;

    protected UIItemVisualsSystem? _itemVisualsSystem;
    private Func<Sprite?>? _spriteGetter;

    public void SetSprite(Func<Sprite?>? getter)
    {
        _spriteGetter = getter;
        UpdateImage();
    }

    protected void UpdateImage()
    {
        if (_image.IsAlive()) _image.Sprite = _spriteGetter?.Invoke();
    }

    protected override void OnEnabled()
    {
        _itemVisualsSystem ??= SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
        _image ??= SceneObject.Get<Image>();
    }
}
