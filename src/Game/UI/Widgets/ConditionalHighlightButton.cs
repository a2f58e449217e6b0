using MAVRO.UI.Controls;

namespace MAVRO.UI.Widgets;

/// <summary>A button with a second look for when something awaits the player.</summary>
public abstract class ConditionalHighlightButton : MAVROButton
{
    [Authored] private SceneObject _defaultStateRoot, _highlightStateRoot;

    protected abstract bool IsHighlightCondition { get; }

    public void Refresh()
    {
        var isHighlighted = IsHighlightCondition;
        (_defaultStateRoot.Active, _highlightStateRoot.Active) = (!isHighlighted, isHighlighted);
    }
}
