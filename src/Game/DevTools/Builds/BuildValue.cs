using MAVRO.Base.Json;

namespace MAVRO.DevTools.Builds;

/// <summary>The words that a kind of <see cref="BuildValue{T}"/> knows.</summary>
public interface IBuildValues<T>
{
    static abstract IReadOnlyList<T> All { get; }
    static abstract T Default { get; }
}

/// <summary>One of a few words for how something is built. What comes from outside and is none of them counts as the default.</summary>
public abstract record BuildValue<T> where T : BuildValue<T>, IBuildValues<T>
{
    protected BuildValue(string id) => ID = id;

    [field: ForceSerialized, SerializedAs("id")] public string ID { get; }

    /// <summary>Its place among all, -1 for a word that nobody knows.</summary>
    public int Index => T.All.ToList().IndexOf((T)this);

    public static T From(int index) => index >= 0 && index < T.All.Count ? T.All[index] : T.Default;
    public static T From(string id) => T.All.FirstOrDefault(value => value.ID.Equals(id, StringComparison.OrdinalIgnoreCase)) ?? T.Default;

    public sealed override string ToString() => ID;
}

/// <summary>How the code of an Android build gets smaller.</summary>
public sealed record AndroidMinificationType : BuildValue<AndroidMinificationType>, IBuildValues<AndroidMinificationType>
{
    public static readonly AndroidMinificationType None = new("none"), ProGuard = new("proguard"), Gradle = new("gradle");

    private AndroidMinificationType(string id) : base(id) { }

    public static IReadOnlyList<AndroidMinificationType> All { get; } = [None, ProGuard, Gradle];
    public static AndroidMinificationType Default => None;
}

/// <summary>How content is packed.</summary>
public sealed record CompressionType : BuildValue<CompressionType>, IBuildValues<CompressionType>
{
    public static readonly CompressionType LZ4 = new("LZ4"), LZ4HC = new("LZ4HC");

    private CompressionType(string id) : base(id) { }

    public static CompressionType Default { get; } = new("Default");
    public static IReadOnlyList<CompressionType> All { get; } = [Default, LZ4, LZ4HC];
}

/// <summary>What runs the code.</summary>
public sealed record ScriptingImplementationType : BuildValue<ScriptingImplementationType>, IBuildValues<ScriptingImplementationType>
{
    public static readonly ScriptingImplementationType JustInTime = new("jit"), AheadOfTime = new("aot"), OfThePlatform = new("platform");

    private ScriptingImplementationType(string id) : base(id) { }

    public static IReadOnlyList<ScriptingImplementationType> All { get; } = [JustInTime, AheadOfTime, OfThePlatform];
    public static ScriptingImplementationType Default => AheadOfTime;
}
