using MAVRO.Track.Themes;

namespace MAVRO.Track.Boundaries;

/// <summary>What a city does where the scenery along the left side changes.</summary>
public sealed class BoundaryConfig : DataAsset
{
    [Authored] public List<BoundaryTrackInfo> TrackInfos { get; private set; } = [];
    [Authored] public List<BoundaryTransitionInfo> TransitionInfo { get; private set; } = [];

    public BoundaryTrackInfo GetTrackInfo(BoundarySlotAssetType? assetType)
    {
        foreach (var info in TrackInfos)
            if (info.BoundaryType == assetType) return info;
        return BoundaryTrackInfo.Default;
    }

    public BoundaryTransitionInfo GetTransitionInfo(BoundarySlotAssetType? assetType, TransitionType transitionType)
    {
        foreach (var info in TransitionInfo)
            if (info.Transition == transitionType && info.BoundaryType == assetType) return info;
        return BoundaryTransitionInfo.Default;
    }
}

public enum TransitionType { Entering, Exiting }

/// <summary>How the ground looks beside a kind of scenery.</summary>
[Authored]
public sealed class BoundaryTrackInfo
{
    public static readonly BoundaryTrackInfo Default = new();

    [Authored] public BoundarySlotAssetType? BoundaryType { get; set; }
    [Authored] public bool SpawnTracks { get; set; } = true;
    [Authored] public bool ShowShadows { get; set; }
}

/// <summary>A piece that closes or opens a kind of scenery.</summary>
[Authored]
public sealed class BoundaryTransitionInfo
{
    public static readonly BoundaryTransitionInfo Default = new();

    [Authored] public BoundarySlotAssetType? BoundaryType { get; set; }
    [Authored] public ThemedAsset? AssetType { get; set; }
    [Authored] public TransitionType Transition { get; set; }

    /// <summary>From 0 to 1.</summary>
    [Authored] public float Probability { get; set; } = 1;

    /// <summary>Beside these there is no transition.</summary>
    [Authored] public BoundarySlotAssetType[] Exceptions { get; set; } = [];
}
