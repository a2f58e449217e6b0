using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.UI.Widgets;

/// <summary>Blends the sky behind a menu with what the menu comes from and goes back to. Between two menus the sky stands still.</summary>
public sealed class SkyFade : Component
{
    private const float Seconds = 0.12f;

    /// <summary>In the first frame, so that a press is answered in it.</summary>
    private const float Beginning = 0.2f;

    [Authored] private CanvasGroup _sky;

    private Slice? _screen;

    protected override void OnCreated()
    {
        _screen = SceneObject.GetAbove<Slice>();
        if (_screen == null) return;
        _screen.OnPrepareShow += Come;
        _screen.OnPrepareHide += Go;
    }

    private void Come()
    {
        if (IsOverSky()) return;
        _sky.Alpha = Beginning;
        FadeTo(1);
    }

    private void Go()
    {
        if (!IsOverSky()) FadeTo(0);
    }

    private void FadeTo(float alpha) => _sky.FadeTo(alpha, Seconds).With(Ease.Linear).Unscaled();

    private bool IsOverSky()
    {
        foreach (var other in UIManager.Instance?.NavigationManager.SliceManager.ActiveSlices ?? [])
            if (other != _screen && other.SceneObject.GetBelow<SkyFade>() != null) return true;
        return false;
    }
}
