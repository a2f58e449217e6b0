/*
 * Keeps one copy of a hint's visual under its root and uses it again while the same VisualId is
 * asked for; another id destroys it and copies the matching template. The two hint events drive it
 * while the slice is shown.
 */
using MAVRO.Events;
using MAVRO.UI.Slices;

namespace MAVRO.Run.Hints;

/// <summary>Lies over the display of the run and shows what the game wants to say.</summary>
public sealed class RunHintSlice : Slice
{
    [Authored] private List<HintVisuals> _hintVisuals = [];
    [Authored] private SceneObject _root;
    private RunHintComponent? _hintVisualInstance;
    private string? _lastVisualHintId;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenWhileShown(EventProvider.Ui_ShowHint, ShowHint);
        ListenWhileShown(EventProvider.Ui_HideHints, HideHint);
    }

    private void ShowHint(RunHint hint)
    {
        if (hint.VisualId == _lastVisualHintId)
        {
            _hintVisualInstance.OrNull()?.Show();
            return;
        }
        _lastVisualHintId = hint.VisualId;
        _hintVisualInstance.OrNull()?.SceneObject.Destroy();
        // An id without a visual or template leaves null here, and showing or hiding then does
        // nothing.
        _hintVisualInstance = _hintVisuals.Find(visuals => visuals.VisualId == hint.VisualId)?.Template?.Copy(_root);
    }

    private void HideHint() => _hintVisualInstance.OrNull()?.Hide();
}
