using MAVRO.UI.Navigation;

namespace MAVRO.UI.Slices;

public sealed partial class SliceManager
{
    public void SendToFront(Slice slice)
    {
        if (IsActive(slice, "SendToFront", slice)) PutInSpot(slice, _activeSlices.Count - 1);
    }

    public void SendToBack(Slice slice)
    {
        if (IsActive(slice, "SendToBack", slice)) PutInSpot(slice, 0);
    }

    /// <summary>0 is the back. A spot past the end means the front.</summary>
    public void PutInSpot(Slice slice, int spot)
    {
        if (!IsActive(slice, "PutInSpot", slice)) return;
        if (_activeSlices.IndexOf(slice) != spot)
        {
            spot = Math.Clamp(spot, 0, _activeSlices.Count - 1);
            _activeSlices.Remove(slice);
            _activeSlices.Insert(spot, slice);
        }
        UpdateRendering();
    }

    public void PutBehindOf(Slice slice, Slice other)
    {
        if (!IsActive(slice, "PutBehindOf", slice) || !IsActive(other, "PutBehindOf", slice)) return;
        if (_activeSlices.IndexOf(other) == _activeSlices.IndexOf(slice) + 1) return;
        _activeSlices.Remove(slice);
        _activeSlices.Insert(_activeSlices.IndexOf(other), slice);
        UpdateRendering();
    }

    public void PutInFrontOf(Slice slice, Slice other)
    {
        if (!IsActive(slice, "SendToFront", slice) || !IsActive(other, "SendToFront", other)) return;
        if (_activeSlices.IndexOf(slice) == _activeSlices.IndexOf(other) + 1) return;
        _activeSlices.Remove(slice);
        _activeSlices.Insert(_activeSlices.IndexOf(other) + 1, slice);
        UpdateRendering();
    }

    /// <summary>Places the popup background right behind a popup on top, and the top bar behind the slices of those views above the first that wants it.</summary>
    /// <param name="visibleViews">The top one first.</param>
    /// <param name="leaving">How many slices in front belong to none of them any more.</param>
    public void UpdateSlicesAfterNavigation(List<ViewConfig> visibleViews, int leaving = 0)
    {
        _backgroundPosition = _viewBackground.PrepareBackgroundForView(visibleViews[0]) ? _activeSlices.Count - 1 : -1;
        if (_topMenuBar.IsAlive())
        {
            var position = _activeSlices.Count - leaving;
            foreach (var view in visibleViews)
            {
                if (position < 0) break;
                if (view.TopBarVisible)
                {
                    _topBarPosition = position;
                    _topMenuBar.Show(view.TopBarElements);
                    UpdateRendering();
                    return;
                }
                position--;
            }
            _topBarPosition = -1;
            _topMenuBar.Hide();
        }
        UpdateRendering();
    }

    private bool IsActive(Slice slice, string operation, Slice named)
    {
        if (_activeSlices.Contains(slice)) return true;
        Log.Error($"Unable to perform {operation} on slice: {named.SliceName} because the slice is not active.");
        return false;
    }

    /// <summary>Depths from back to front. The slices stand so far apart that no camera sees into another one.</summary>
    private void UpdateRendering()
    {
        var depth = _renderingDepthStartAt;
        for (var i = 0; i < _activeSlices.Count; i++)
        {
            _activeSlices[i].Transform.LocalPosition = new(0, 0, _offsetBetweenSlices * i);
            if (i == _topBarPosition) depth += _topMenuBar!.SetRenderingDepth(depth);
            if (i == _backgroundPosition) depth += _viewBackground.UpdateBackgroundDepth(depth);
            _activeSlices[i].SetRenderingDepth(depth);
            depth += _activeSlices[i].CameraCount;
        }
        if (_topBarPosition >= _activeSlices.Count) _topMenuBar?.SetRenderingDepth(depth);
    }
}
