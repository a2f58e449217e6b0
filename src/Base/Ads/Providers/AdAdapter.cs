using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Ads.Providers;

/// <summary>A network that adverts may come from, by its id.</summary>
public readonly record struct AdAdapter
{
    public const string EmptyDisplayName = "Empty";

    private readonly string? _id;

    public AdAdapter(string? id) => _id = string.IsNullOrEmpty(id) ? null : id;

    public static AdAdapter Empty => default;

    public string Id => _id ?? "";
    public string DisplayName => _id ?? EmptyDisplayName;

    /// <summary>Its position in the list of all; their number for a stranger.</summary>
    public static explicit operator int(AdAdapter adapter)
    {
        var all = AdAdapterList.Instance.Adapters;
        return all.IndexOf(adapter) is >= 0 and var index ? index : all.Count;
    }

    public static explicit operator AdAdapter(int index)
    {
        var all = AdAdapterList.Instance.Adapters;
        return index >= 0 && index < all.Count ? all[index] : throw new InvalidCastException($"Invalid cast from index {index} to AdAdapter");
    }

    public static implicit operator string(AdAdapter adapter) => adapter.Id;
    public static explicit operator AdAdapter(string id) => AdAdapterList.Instance.AdapterWithId(id);
}

/// <summary>The networks that this build knows.</summary>
public sealed class AdAdapterList : DataAsset
{
    private static readonly AdAdapterList _unwritten = new();

    [Authored] private List<string> _ids = [""];
    private List<AdAdapter>? _adapters;

    public static AdAdapterList Instance => ContentLibrary.Current?.Find<AdAdapterList>(AdSystemConstants.AdapterListAsset) ?? _unwritten;

    public List<AdAdapter> Adapters => _adapters ??= _ids.ConvertAll(id => new AdAdapter(id));

    /// <summary>The empty one for a stranger.</summary>
    public AdAdapter AdapterWithId(string id) => Adapters.Find(adapter => adapter.Id == id);
}
