using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.UI.Controls;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Popups;

/// <summary>Tells the player that there is a newer version.</summary>
public sealed class UpdateTheAppSlice : Slice
{
    [Authored] private MAVROButton _closeButton;

    /// <summary>Leads to it, where somebody has named the place.</summary>
    [Authored] private MAVROButton? _updateButton;

    protected override void OnCreated()
    {
        base.OnCreated();
        _closeButton.OnClick.Add(OnCloseClicked);
        if (!_updateButton.IsAlive()) return;
        _updateButton.SceneObject.Active = AppCore.Instance.NativeStoreManager.HasStore;
        _updateButton.OnClick.Add(static () => AppCore.Instance.NativeStoreManager.OpenStore());
    }

    private static void OnCloseClicked() => AppManagers.Profiles.Current.UISeen.UpdateAppUpdatedViewLastSeen();
}
