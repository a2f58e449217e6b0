/*
 * Raises authored callbacks at the steps in the life of the Slice on the same object. OnCreated
 * hooks one handler to each of these steps, and each handler passes its enum value as a number to
 * Execute, which raises the entries with that EventID in list order.
 */
namespace MAVRO.UI.Slices;

public enum SliceEventTriggerType { OnInitialize, OnPrepareShow, OnShown, OnUpdateContext, OnViewFullyShown, OnPrepareHide, OnHidden, OnCleanup }

/// <summary>Authored reactions to the steps in the life of the slice on the same object.</summary>
public sealed class SliceEventTrigger : Component
{
    [Authored] private List<Entry>? _delegates;

    public List<Entry> Triggers => _delegates ??= [];

    public void Execute(int id)
    {
        // A callback must not add or remove entries: changing the list during this loop makes the
        // foreach throw.
        foreach (var entry in Triggers)
            if ((int)entry.EventID == id) entry.Raise();
    }

    protected override void OnCreated()
    {
        // Without a slice nothing is hooked up, and entries are raised only by direct calls to
        // Execute.
        if (SceneObject.Get<Slice>() is not { } slice) return;
        slice.OnInitialize += () => Execute((int)SliceEventTriggerType.OnInitialize);
        slice.OnPrepareShow += () => Execute((int)SliceEventTriggerType.OnPrepareShow);
        slice.OnShow += () => Execute((int)SliceEventTriggerType.OnShown);
        slice.OnUpdateContext += () => Execute((int)SliceEventTriggerType.OnUpdateContext);
        slice.OnViewFullyShown += () => Execute((int)SliceEventTriggerType.OnViewFullyShown);
        slice.OnPrepareHide += () => Execute((int)SliceEventTriggerType.OnPrepareHide);
        slice.OnHide += () => Execute((int)SliceEventTriggerType.OnHidden);
        slice.OnCleanup += () => Execute((int)SliceEventTriggerType.OnCleanup);
    }

    [Authored]
    public sealed class Entry
    {
        public SliceEventTriggerType EventID;
        public Action? Callback;

        public void Raise() => Callback.Raise();
    }
}
