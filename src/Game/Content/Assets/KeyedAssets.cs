using MAVRO.Base.Work;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Video;

namespace MAVRO.Content.Assets;

/// <summary>
/// Finds content by key: the name of its file without folder and ending, or its whole id where two have the same name.
/// Loading takes a small part of each frame, and nothing is ready within the call that asks for it.
/// </summary>
public sealed class KeyedAssets(ContentLibrary library)
{
    private const float MillisecondsPerFrame = 4;

    private readonly FrameBudget _budget = new();
    private ILookup<string, string>? _idsByName;

    /// <summary>Makes assets that no single file holds: each answers null to keys that are not its own.</summary>
    public List<Func<string, DataAsset?>> Makers { get; } = [];

    /// <summary>Fails with an exception that says what is wrong with the content.</summary>
    public async Task<T> Load<T>(string key) where T : EngineObject
    {
        do await Task.Yield();
        while (IsFrameFull());

        _budget.Start();
        try
        {
            var asset = Get<T>(key);
            (asset as Texture)?.Expect(); // whoever asked hears of it in the next frame, and shows it then
            return asset;
        }
        finally { _budget.Stop(); }
    }

    /// <summary>What can be drawn this very frame, because it was drawn before. It never starts a load.</summary>
    public T? FindAtHand<T>(string key) where T : EngineObject
    {
        if (Search(key, EndingsOf(typeof(T))) is not [var id] || !library.IsLoaded(id)) return null;
        return library.Get<EngineObject>(id) is T asset and Texture { IsAtHand: true } ? asset : null;
    }

    private bool IsFrameFull()
    {
        _budget.Start();
        _budget.Stop();
        return _budget.IsUsedUp(MillisecondsPerFrame);
    }

    private T Get<T>(string key) where T : EngineObject
    {
        foreach (var make in Makers)
            if (make(key) is T made) return made;
        var id = Find(key, EndingsOf(typeof(T)));
        return typeof(T) == typeof(TextAsset) ? (T)(EngineObject)new TextAsset(key, library.GetBytes(id)) : library.Get<T>(id);
    }

    private string Find(string key, string[] endings)
    {
        var found = Search(key, endings);
        return found.Count switch
        {
            1 => found[0],
            0 => throw new KeyNotFoundException($"There is no content named '{key}'."),
            _ => throw new KeyNotFoundException($"'{key}' may be any of {string.Join(", ", found)}: ask for one of these."),
        };
    }

    private List<string> Search(string key, string[] endings)
    {
        if (endings.Select(ending => key + ending).FirstOrDefault(library.Has) is { } whole) return [whole];
        _idsByName ??= library.Ids.ToLookup(id => id[(id.LastIndexOf('/') + 1)..], StringComparer.OrdinalIgnoreCase);
        return [.. endings.SelectMany(ending => _idsByName[key + ending])];
    }

    private static string[] EndingsOf(Type type) =>
        typeof(Texture).IsAssignableFrom(type) ? [".png", ".jpg", ".jpeg", ".webp"]
        : type == typeof(AudioClip) ? [".ogg", ".wav"]
        : type == typeof(VideoClip) ? [".film"]
        : type == typeof(TextAsset) ? [".json", ".txt", ".tsv"]
        : [""];
}
