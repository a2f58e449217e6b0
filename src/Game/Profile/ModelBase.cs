using MAVRO.Base.Json;

namespace MAVRO.Profile;

/// <summary>
/// One part of the player's profile, in a file of its own: its public fields. Operations that change it end with <see cref="NotifyChanges"/>, which is all it takes to have it saved.
/// </summary>
public abstract class ModelBase
{
    private const int MostNew = 50;

    [SerializedAs("lastSaved")] public DateTime LastSaved;

    /// <summary>How many of its patches have been applied.</summary>
    [SerializedAs("patchVersion")] public int Patch;

    /// <summary>Its <see cref="Identifier"/> once it was saved, by which a file is noticed that took the name of another.</summary>
    [SerializedAs("part")] public string? StoredAs;

    /// <summary>What runs have brought since the last copy that has arrived, by what it counts for. No other device can have it yet, so a merge puts it on top of theirs.</summary>
    [SerializedAs("newFromRuns"), IgnoreIfDefault] public Dictionary<string, long>? NewFromRuns;

    /// <summary>Changed since its text was last taken for a save.</summary>
    [NotSerialized] public volatile bool Dirty;

    private Type? _cachedType;

    public ListenerList<Action<ModelBase>> OnChanged { get; } = new();

    /// <summary>Its key in the copy that the backend keeps.</summary>
    public abstract string Identifier { get; }
    public abstract string FileName { get; }

    public void NotifyChanges()
    {
        Dirty = true;
        OnChanged.Raise(this);
    }

    /// <summary>Saved at the next save point, and nobody is told.</summary>
    public void MarkAsDirty() => Dirty = true;

    public long GetNewFromRuns(string what) => NewFromRuns?.GetValueOrDefault(what) ?? 0;

    /// <param name="amount">Less than nothing where it was spent, or has arrived.</param>
    public void AddNewFromRuns(string what, long amount)
    {
        var sum = GetNewFromRuns(what) + amount;
        if (sum > 0) (NewFromRuns ??= [])[what] = sum;
        else NewFromRuns?.Remove(what);
        if (NewFromRuns?.Count > MostNew) NewFromRuns = new(NewFromRuns.Skip(1)); // nothing is ever sent for a guest, and that day or season is long over
    }

    public Type GetCachedType() => _cachedType ??= GetType();
}
