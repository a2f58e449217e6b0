namespace MAVRO.Engine.UI.Layout;

/// <summary>Lays out the rectangles of a tree.</summary>
public sealed class LayoutPass : StagePart
{
    private readonly List<LayoutController> _controllers = [];

    /// <summary>Lays a subtree out at once, so that its sizes and places can be read in the next line. Works for inactive objects, too.</summary>
    public static void RunNow(SceneObject top) => Stage.Current.Part<LayoutPass>().Run(top);

    protected internal override void Attach(Stage stage) { }

    internal void Run(SceneObject top)
    {
        _controllers.Clear();
        Collect(top);
        for (var axis = 0; axis < 2; axis++)
        {
            for (var i = _controllers.Count - 1; i >= 0; i--) _controllers[i].Measure(axis);
            foreach (var controller in _controllers) controller.Arrange(axis);
        }
    }

    private void Collect(SceneObject o)
    {
        foreach (var component in o.Components) // first those that decide about the rectangle itself
            if (component is LayoutController { Enabled: true } and not LayoutGroup) _controllers.Add((LayoutController)component);
        foreach (var component in o.Components)
            if (component is LayoutGroup { Enabled: true } group) _controllers.Add(group);
        foreach (var child in o.Children)
            if (child.Active) Collect(child);
    }
}
