/*
 * Looks up a picture by its id in a list that content fills.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;

namespace MAVRO.Content.Visuals;

/// <summary>Pictures that are found by their id.</summary>
public sealed class IconCollection : DataAsset
{
    [Authored] private readonly List<IDReferencedIcon> _icons = [];

    public Sprite? GetIcon(string id)
    {
        // The first entry with the id wins, and case counts. An entry without a picture gives null
        // without the warning.
        if (_icons.Find(icon => icon.Id == id) is { } found) return found.Icon;
        EngineLog.Warning($"No icon found for id {id} in collection {Name}");
        return null;
    }
}

[Authored]
public sealed class IDReferencedIcon
{
    public string Id = "";
    public Sprite? Icon;
}
