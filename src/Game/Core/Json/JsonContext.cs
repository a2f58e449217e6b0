namespace MAVRO.Core.Json;

/// <summary>The settings and the state of one batch of reading or writing. Use it on one thread, and drop it after a failure.</summary>
public sealed class JsonContext
{
    public const int MaximumNestingDepth = 100;

    /// <summary>Writes without any whitespace; else every member and element has a line of its own.</summary>
    public bool RemoveWhitespace { get; set; } = true;

    /// <summary>Static fields take part like those of the object.</summary>
    public bool IncludeStatics { get; set; }

    /// <summary>Accepts keys of objects that were not written in the same batch.</summary>
    public bool TolerateBlindReferencesOnSerialize { get; set; }

    /// <summary>Fields for which it answers true are neither read nor written.</summary>
    public Predicate<JsonFieldInfo>? ShouldFilterField { get; set; }
}
