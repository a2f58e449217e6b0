using MAVRO.App.Core;
using MAVRO.UI.Controls;

namespace MAVRO.App.StartUp;

/// <summary>All that a version which was taken back still does: it leads to the next one.</summary>
public sealed class AppUpdateHandler : Component
{
    /// <summary>Only there if somebody named the page.</summary>
    [Authored] private MAVROButton _downloadButton;

    protected override void OnCreated()
    {
        _downloadButton.SceneObject.Active = AppCore.Instance.NativeStoreManager.HasStore;
        _downloadButton.OnClick.Add(OpenStore);
    }

    private static void OpenStore() => AppCore.Instance.NativeStoreManager.OpenStore();
}
