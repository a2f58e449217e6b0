namespace MAVRO.App.Core;

/// <summary>Which build this is: written by the build, <c>data/build.xml</c> in content.</summary>
public sealed class Details : DataAsset
{
    [Authored] public string BuildIdentifier { get; private set; } = "local";
    [Authored] public int BuildNumber { get; private set; } = 99999;

    /// <summary>Those of a build from a working copy until the program has loaded its own.</summary>
    public static Details Instance { get; set; } = new();
}
