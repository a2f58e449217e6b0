namespace MAVRO.DevTools.Panel;

/// <summary>The kinds of builds that an item can be hidden in.</summary>
[Flags]
public enum DebugItemVisibility { Editor = 1, Enterprise = 2, AdHoc = 4, Compat = 8, PerfTest = 16, Store = 32 }

/// <summary>Something for developers that stands on a screen. It hides itself, unless its author says that it may stay.</summary>
public class BaseDebugItem : Component
{
    [Authored] private DebugItemVisibility _hideOn = DebugItemVisibility.Store;

    /// <summary>If it is to be hidden in all of these.</summary>
    public void HideIfNeeded(DebugItemVisibility build)
    {
        if ((_hideOn & build) == build) SceneObject.Active = false;
    }

    protected override void OnCreated() => HideIfNeeded(DebugItemVisibility.Store);
}
