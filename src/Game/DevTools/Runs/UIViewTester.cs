using MAVRO.Engine.Input;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.DevTools.Runs;

/// <summary>Opens one view with the key 0, wherever the game is.</summary>
public sealed class UIViewTester : Component
{
    [Authored] private ViewConfig _view;

    protected override void OnStarted() => SceneObject.SetParent(Stage.Current.Root); // outlives all scenes

    protected override void OnUpdate()
    {
        var input = Stage.Current.Part<InputEvents>();
        for (var i = 0; i < input.Keys.Count && !input.IsTyping; i++)
            if (input.Keys[i] is { Key: Key.Zero, IsDown: true, IsRepeat: false }) UIManager.Instance?.NavigationManager.QueueNavigation(_view.Name, null);
    }
}
