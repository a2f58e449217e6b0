using MAVRO.Engine.UI;

namespace MAVRO.Run.Milestones;

/// <summary>Stacks the milestones of all groups and closes the gaps.</summary>
public sealed class MilestoneWidgetsLayout : Component
{
    /// <summary>In the order in which they are stacked, from the top.</summary>
    [Authored] private MilestoneWidgetController[] _controllers = [];
    [Authored] private float _ySpacing = 100;
    [Authored] private Vector2 _topPosition;

    public void ReadjustPositions()
    {
        var place = _topPosition;
        foreach (var controller in _controllers)
        {
            if (controller.Hidden) continue;
            ((Rect)controller.Transform).AnchoredPosition = place;
            place.Y += _ySpacing;
        }
    }

    protected override void OnCreated()
    {
        foreach (var controller in _controllers) controller.OnVisibleStateChanged += ReadjustPositions;
        ReadjustPositions();
    }
}
