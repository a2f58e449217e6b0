using MAVRO.Base.Json;

namespace MAVRO.Profile;

/// <summary>
/// One part of the player's profile, in a file of its own: its public fields. Operations that change it end with <see cref="NotifyChanges"/>, which is all it takes to have it saved.
/// </summary>
public abstract class ModelBase
{
    [SerializedAs("lastSaved")] public DateTime LastSaved;

    /// <summary>How many of its patches have been applied.</summary>
    [SerializedAs("patchVersion")] public int Patch;

    /// <summary>Its <see cref="Identifier"/> once it was saved, by which a file is noticed that took the name of another.</summary>
    [SerializedAs("part")] public string? StoredAs;

    /// <summary>Changed since its text was last taken for a save.</summary>
    [NotSerialized] public volatile bool Dirty;

    private Type? _cachedType;

    public event Action<ModelBase>? OnChanged;

    /// <summary>Its key in the copy that the backend keeps.</summary>
    public abstract string Identifier { get; }
    public abstract string FileName { get; }

    public void NotifyChanges()
    {
        Dirty = true;
        OnChanged?.Invoke(this);
    }

    /// <summary>Saved at the next save point, and nobody is told.</summary>
    public void MarkAsDirty() => Dirty = true;

    public Type GetCachedType() => _cachedType ??= GetType();
}
