namespace MAVRO.Base.Components;

/// <summary>How tools gather the assets of a collection. The game reads only the list that they have made.</summary>
[Authored]
public sealed class EngineCollectionConfiguration
{
    public List<EngineObject> IncludeAssets = [];
    public List<string> IncludeFolders = [], ExcludeFolders = [];
    public bool ClearOnReload;
    public bool SortOnReload = true, UseIncludeAndExcludeFolders = true;
}
