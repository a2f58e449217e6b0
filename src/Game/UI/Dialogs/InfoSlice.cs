/*
 * Takes the callbacks of the caller from the navigation context when the screen opens, and runs
 * OnClose once the base has prepared the hiding; without them nothing is called.
 */
using MAVRO.UI.Navigation;
using MAVRO.UI.Slices;

namespace MAVRO.UI.Dialogs;

/// <summary>A screen that tells its caller when it closes.</summary>
public class InfoSlice : Slice
{
    protected StateInfoWithCallbacks? _data;

    public override void PrepareShow()
    {
        _data = NavigationContext != null && NavigationContext.TryGet<StateInfoWithCallbacks>(out var data) ? data : null;
        base.PrepareShow();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _data?.OnClose?.Invoke();
    }
}
