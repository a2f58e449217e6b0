using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>A text in an open <see cref="DropdownList"/>.</summary>
public sealed class DropdownRow : Component, IPointerClick
{
    private DropdownList? _list;
    private int _index;

    [Authored] public Label Label { get; set; }

    /// <summary>Shown on the chosen one.</summary>
    [Authored] public SceneObject? Mark { get; set; }

    public void OnPointerClick(PointerData pointer) => _list?.Choose(_index);

    internal void Show(DropdownList list, int index, string text, bool isChosen)
    {
        (_list, _index, Label.Text) = (list, index, text);
        if (Mark.IsAlive()) Mark.Active = isChosen;
    }
}
