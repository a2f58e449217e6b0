namespace MAVRO.Base.Components;

/// <summary>A data asset that is known by its name: two with the same name are equal, also where one came with a downloaded theme.</summary>
public class DataAssetWithName : DataAsset
{
    private string _cacheName = "";

    /// <summary>The name it had when first asked: a later rename changes nothing.</summary>
    public string CachedName => _cacheName.Length > 0 ? _cacheName : _cacheName = Name;

    public static bool operator ==(DataAssetWithName? a, DataAssetWithName? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(DataAssetWithName? a, DataAssetWithName? b) => !(a == b);

    public override bool Equals(object? other) => other is DataAssetWithName named && named.CachedName == CachedName;
    public override int GetHashCode() => CachedName.GetHashCode();
}

/// <summary>The base of the game's typed keys, like entity types and attach points.</summary>
public abstract class KeyDataAsset : DataAssetWithName;

/// <summary>For tables whose keys are written by hand: letter case doesn't count.</summary>
public sealed class DataAssetWithNameComparer : IEqualityComparer<DataAssetWithName>
{
    public bool Equals(DataAssetWithName? a, DataAssetWithName? b) => string.Equals(a?.CachedName, b?.CachedName, StringComparison.OrdinalIgnoreCase);
    public int GetHashCode(DataAssetWithName asset) => StringComparer.OrdinalIgnoreCase.GetHashCode(asset.CachedName);
}
