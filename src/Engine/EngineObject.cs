using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Engine;

/// <summary>Anything whose life the engine tracks. Once destroyed it stays a valid reference that counts as none.</summary>
public abstract class EngineObject
{
    private static int _lastId;

    /// <summary>Unique in this process, never reused, readable after destruction. Positive for stored content, negative for what was made while running.</summary>
    public int Id { get; } = Interlocked.Increment(ref _lastId) * (ContentLibrary.IsBuilding ? 1 : -1);

    public abstract string Name { get; set; }

    internal bool IsDead { get; set; }

    /// <summary>While a tree is being copied: the counterpart in the copy.</summary>
    internal EngineObject? Twin { get; set; }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

/// <summary>The two questions to ask of a reference that may have been destroyed.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { IsDead: false };

    public static T? OrNull<T>(this T? target) where T : EngineObject => target.IsAlive() ? target : null;
}
