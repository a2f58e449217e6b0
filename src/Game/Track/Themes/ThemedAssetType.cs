using MAVRO.Base.Components;
using MAVRO.Track.World;

namespace MAVRO.Track.Themes;

/// <summary>A kind of thing that looks different in each city.</summary>
public class ThemedAssetType : DataAssetWithName
{
    /// <summary>The space it takes, around the point where it is placed.</summary>
    [Authored] private CellBounds _bounds;

    /// <summary>How many of each model are made ahead of need.</summary>
    [Authored] private int _preloadAmount = 10;

    public int PreloadAmount => _preloadAmount;

    public virtual CellBounds GetBounds() => _bounds;

    public static CellBounds GetDefaultWorldBounds(ThemedAssetType? type, Transform parent) => (type?.GetBounds() ?? default).MovedBy(parent.Position);
}
