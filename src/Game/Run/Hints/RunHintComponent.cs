/*
 * Fades a canvas group in and out with one tween at a time, and leaves subclasses two hooks for
 * what goes with it.
 */
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.Run.Hints;

/// <summary>A hint as it is seen: it fades in and out.</summary>
public class RunHintComponent : Component
{
    [Authored] private CanvasGroup _canvasGroup;
    [Authored] private float _fadeInTime = 1, _fadeOutTime = 1;
    private Tween? _fader;

    public void Show()
    {
        // Comes before the object is switched on, so that the end of an earlier fade-out can't
        // switch it off again.
        _fader?.Kill();
        SceneObject.Active = true;
        _canvasGroup.Alpha = 0;
        _fader = _canvasGroup.FadeTo(1, _fadeInTime);
        OnShow();
    }

    public void Hide()
    {
        _fader?.Kill();
        _fader = _canvasGroup.FadeTo(0, _fadeOutTime).OnComplete(() => SceneObject.Active = false);
        OnHide();
    }

    protected virtual void OnShow() { }
    protected virtual void OnHide() { }
}

/// <summary>Which hint looks like what.</summary>
[Authored]
public sealed class HintVisuals
{
    public string VisualId = "";
    public RunHintComponent? Template;
}
