using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Collection;

/// <summary>A stamp with a courier or a board on it. What one doesn't have yet is locked; who runs is ticked; what is looked at is framed.</summary>
public sealed class SkinnableItemGridCell : Component
{
    [Authored] private Image _picture;
    [Authored] private SceneObject _selectedCellFrame, _lockedIndicator, _selectedItemIndicator;
    [Authored] private MAVROButton _cellButton;

    public SkinnableItem Item { get; private set; } = null!;

    public void SetData(SkinnableItem item, Action<SkinnableItem> onTapped)
    {
        (Item, SceneObject.Name) = (item, item.ID);
        _cellButton.OnClick += () => onTapped(item);
    }

    public void Refresh(Sprite? picture, bool isHighlighted, bool isSelected)
    {
        _picture.Sprite = picture ?? _picture.Sprite;
        _selectedCellFrame.Active = isHighlighted;
        _lockedIndicator.Active = !Item.IsOwned;
        _selectedItemIndicator.Active = isSelected;
    }
}
