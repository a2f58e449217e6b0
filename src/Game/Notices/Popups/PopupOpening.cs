using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Notices.Popups;

/// <summary>How a popup opens once it was chosen.</summary>
public abstract class PopupOpening
{
    /// <summary>What the screen that asked for it gave along.</summary>
    protected object? _extraData;

    public void SetExtraData(object? extraData) => _extraData = extraData;

    public abstract void Open(PopupEntry entry);

    protected static void Show(PopupEntry entry, StateInfo? info)
    {
        if (!string.IsNullOrEmpty(entry.ViewConfig)) UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig, info);
    }
}

/// <summary>For popups whose view needs to be told nothing.</summary>
public sealed class PopupOpeningBasic : PopupOpening
{
    public override void Open(PopupEntry entry) => Show(entry, info: null);
}
