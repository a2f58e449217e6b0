using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Collection;

/// <summary>An outfit or an upgrade of what is looked at.</summary>
public sealed class NonConsumableItemSkinButton : Component
{
    [Authored] private Image _iconForeground;
    [Authored] private SceneObject _selectedOutfitFrame, _lockedOutfitIndicator;
    [Authored] private MAVROButton _button;

    public string SkinId { get; private set; } = "";

    public void SetData(string skinId, Sprite? picture, Action<string> onTapped)
    {
        SkinId = SceneObject.Name = skinId;
        _iconForeground.Sprite = picture ?? _iconForeground.Sprite;
        _button.OnClick += () => onTapped(skinId);
    }

    public void SetSelectionState(bool isSelected) => _selectedOutfitFrame.Active = isSelected;
    public void SetLocked(bool isLocked) => _lockedOutfitIndicator.Active = isLocked;
}
