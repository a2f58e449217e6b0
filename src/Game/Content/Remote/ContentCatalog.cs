using MAVRO.Base.Json;

namespace MAVRO.Content.Remote;

/// <summary>A version of the content, as its host describes it: all files, and the bundles they come in. <c>scripts/pack</c> writes both.</summary>
public sealed class ContentCatalog
{
    [SerializedAs("bundles")] public ContentBundle[] Bundles = [];
}

/// <summary>A zip file with some of the content's files.</summary>
public sealed class ContentBundle
{
    [SerializedAs("name")] public string Name = "";
    [SerializedAs("size")] public long Size;
    [SerializedAs("sha256")] public string Hash = "";
    [SerializedAs("files")] public ContentFile[] Files = [];
}

public sealed class ContentFile
{
    /// <summary>As in the content folder: <c>outfits/basil_wedding.xml</c>.</summary>
    [SerializedAs("path")] public string Path = "";
    [SerializedAs("size")] public long Size;
    [SerializedAs("sha256")] public string Hash = "";

    /// <summary>When the shipped file was written over which this one lies; 0 where there is none. Known on the player's machine only.</summary>
    [SerializedAs("over"), IgnoreIfDefault] public long Over;
}

/// <summary>The files that a version of the content adds to what was shipped.</summary>
public sealed class ContentAddition
{
    /// <summary>The version of the program that it is for.</summary>
    [SerializedAs("program")] public string Program = "";
    [SerializedAs("tag")] public string Tag = "";

    /// <summary>The hash of the catalog that it came with.</summary>
    [SerializedAs("catalog")] public string Catalog = "";
    [SerializedAs("files")] public ContentFile[] Files = [];
}
