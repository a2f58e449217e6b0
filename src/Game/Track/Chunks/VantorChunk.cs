/*
 * Ties a chunk's tracks, entities and left-hand scenery to its theme and to the chunks before and
 * after it. OnCreated gathers what hangs below the object and subscribes the handlers that later
 * react to spawned scenery and a newly assigned neighbour. Prepare sets the theme, section and
 * track settings for a use, and Spawn and Despawn switch the object and its entities on and off.
 * Boundary lookups combine the streaks in _info with the current theme, while track lookups reach
 * into Previous or Next when an index runs off the list.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Track.Blocks;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Entities;
using MAVRO.Track.Rails;
using MAVRO.Track.Sections;
using MAVRO.Track.Themes;
using MAVRO.Track.World;

namespace MAVRO.Track.Chunks;

/// <summary>A chunk with things on it, and ground and scenery that fit its neighbours.</summary>
public sealed class VantorChunk : Chunk, IComparable<VantorChunk>
{
    /// <summary>From near to far.</summary>
    [Authored] private List<TrackController> _tracks = [];
    /// <summary>
    /// May stay null: OnCreated only warns, and both refresh methods then do nothing.
    /// </summary>
    [Authored] private ChunkTrackHandler? _trackHandler;
    private List<VantorEntity> _entities = [];

    /// <summary>What stands on it, and the mesh that its authors gave it: the city may have another.</summary>
    private (Renderer Renderer, Mesh Mesh)[] _things = [];

    public List<TrackController> Tracks => _tracks;
    public List<VantorEntity> Entities => _entities;
    public ThemeConfig? ThemeConfig { get; private set; }
    public BoundarySlotAssetType? LastBoundaryType { get; private set; }

    /// <summary>The section that placed it.</summary>
    public SectionConfig? OwningSection { get; private set; }
    public bool GraphicsSpawned { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _entities = SceneObject.GetAllBelow<VantorEntity>(inactive: true);
        // Remembers the authored mesh because Dress overwrites renderer.Mesh. Each theme is thus
        // looked up from the authored mesh and not from the look of the theme before it.
        _things = [.. SceneObject.GetAllBelow<Renderer>(inactive: true).Where(renderer => renderer.Mesh != null).Select(renderer => (renderer, renderer.Mesh!))];
        if (_chunkBlockRenderer != null) _chunkBlockRenderer.BoundarySpawned += HandleBoundarySpawned;
        if (_tracks.Count == 0) ComputeTracks();
        if (_trackHandler == null) EngineLog.Warning($"Track handler is null for chunk {Name}");
        // The last track borders on the next chunk, so it is refreshed once that neighbour is
        // known.
        NextChunkAssigned += RefreshFinalTrack;
        OnGraphicsSpawned += HandleOnGraphicsSpawned;
    }

    public void Prepare(MavroRandom random, ThemeConfig themeConfig, SectionConfig owningSection)
    {
        // Compares with the theme of the last use, so it must run before ThemeConfig is
        // overwritten below. The same theme object again costs no new dressing.
        if (!ReferenceEquals(ThemeConfig, themeConfig)) Dress(themeConfig);
        (LastBoundaryType, GraphicsSpawned) = (null, false);
        (ThemeConfig, OwningSection) = (themeConfig, owningSection);
        // Needs the new ThemeConfig, from which GetBoundaryInfoAt reads the track settings.
        foreach (var track in _tracks)
        {
            var info = GetBoundaryInfoAt(track.Position);
            track.Prepare(info.SpawnTracks, info.ShowShadows);
        }
        (Previous as VantorChunk)?.RefreshFinalTrack();
        Prepare(random);
    }

    public override void Spawn()
    {
        // Comes before the loop, which tests ActiveInHierarchy: below an inactive chunk no entity
        // would pass. Entities under a child that is switched off are skipped.
        SceneObject.Active = true;
        RaiseSpawned();
        foreach (var entity in _entities)
            if (entity.SceneObject.ActiveInHierarchy) entity.Spawn();
    }

    public override void Despawn()
    {
        RaiseDespawned();
        foreach (var entity in _entities) entity.Despawn();
        foreach (var entity in _entities) entity.Enable(); // a revive may have cleared some away
        SceneObject.Active = false;
    }

    /// <summary>The far ones first.</summary>
    public int CompareTo(VantorChunk? other) => (other?.Transform.Position.Z ?? 0).CompareTo(Transform.Position.Z);

    /// <summary>
    /// Hands over the tracks just outside both ends of this chunk, or null where there is none.
    /// </summary>
    public void RefreshTracks() => _trackHandler.OrNull()?.Refresh(GetPreviousTrackController(0), GetNextTrackController(_tracks.Count - 1));
    public void RefreshFinalTrack() => _trackHandler.OrNull()?.RefreshLast(GetPreviousTrackController(0), GetNextTrackController(_tracks.Count - 1));

    /// <summary>
    /// Index 0 continues with the last track of the previous chunk. Null if that is no VantorChunk
    /// or has no tracks.
    /// </summary>
    public TrackController? GetPreviousTrackController(int index) => index > 0 ? _tracks[index - 1] : (Previous as VantorChunk)?._tracks.LastOrDefault();
    public TrackController? GetNextTrackController(int index) => index < _tracks.Count - 1 ? _tracks[index + 1] : (Next as VantorChunk)?._tracks.FirstOrDefault();

    /// <summary>What the scenery on the left means for the ground beside it.</summary>
    /// <param name="depth">From the start of the chunk.</param>
    public BoundaryTrackInfo GetBoundaryInfoAt(float depth)
    {
        if (GetBoundaryAt(SideType.Left, depth) is not { } type || ThemeConfig?.Boundaries is not { } boundaries) return BoundaryTrackInfo.Default;
        return boundaries.GetTrackInfo(type);
    }

    /// <param name="depth">From the start of the chunk.</param>
    public BoundarySlotAssetType? GetBoundaryAt(SideType side, float depth)
    {
        // Both ends count as inside, so a depth equal to Depth still gets an answer.
        if (depth < 0 || depth > Depth) return null;
        var cell = (int)(depth / WorldConstants.CellDepth);
        // Searches backwards so that the last streak starting at or before the cell wins, which
        // needs the streaks of a side in rising order. With left streaks at 0 and 8, cell 5 passes
        // over the second and takes the first, while cell 8 takes the second. A streak without its
        // own constraint falls back on the renderer's for that side.
        for (var i = _info.BoundaryStreaks.Count - 1; i >= 0; i--)
        {
            var streak = _info.BoundaryStreaks[i];
            if (streak.Side == side && streak.StartOffset.z <= cell) return streak.Constraint ?? _chunkBlockRenderer?.Constraints?.GetConstraint(side);
        }
        return null;
    }

    /// <summary>Where the scenery on the left changes, the city may close one kind and open the other.</summary>
    public void HandleBoundarySpawned(BoundarySlotAssetType boundaryType, Vector3 position)
    {
        if (boundaryType.Side == SideType.Right) return;
        // The first left scenery of a use is compared with the last of the previous chunk, so a
        // transition can also stand on the seam between two chunks.
        LastBoundaryType ??= (Previous as VantorChunk)?.LastBoundaryType;
        if (boundaryType != LastBoundaryType && ThemeConfig?.Boundaries is { } boundaries)
        {
            // Each call passes the type on the other side of the change as neighbour: the old one
            // for entering, the new one for exiting. LastBoundaryType must therefore keep its old
            // value until both are done.
            TryPlaceTransition(boundaries.GetTransitionInfo(boundaryType, TransitionType.Entering), LastBoundaryType, position);
            TryPlaceTransition(boundaries.GetTransitionInfo(LastBoundaryType, TransitionType.Exiting), boundaryType, position);
        }
        LastBoundaryType = boundaryType;
    }

    private void Dress(ThemeConfig theme)
    {
        var scenery = Stage.Current.Part<Scenery>();
        foreach (var (renderer, mesh) in _things) scenery.Expect(renderer.Mesh = theme.LookOf(mesh));
    }

    private void TryPlaceTransition(BoundaryTransitionInfo info, BoundarySlotAssetType? neighbour, Vector3 position)
    {
        // A transition without an asset, or with this neighbour among its exceptions, ends here
        // and uses up no random number.
        if (info.AssetType is not { } asset || info.Exceptions.Contains(neighbour)) return;
        if (info.Probability > Random!.Value) _chunkBlockRenderer!.SpawnAsset(asset, position, SceneObject);
    }

    private void HandleOnGraphicsSpawned(Chunk chunk)
    {
        GraphicsSpawned = true;
        RefreshTracks();
    }

    private void ComputeTracks()
    {
        _tracks = SceneObject.GetAllBelow<TrackController>(inactive: true);
        _tracks.Sort();
        // Lays the tracks end to end. The first keeps its place and sets that of the rest: at 0
        // with a depth of 48, it puts the second at 48.
        for (var i = 1; i < _tracks.Count; i++)
            _tracks[i].Transform.LocalPosition = _tracks[i].Transform.LocalPosition with { Z = _tracks[i - 1].Position + _tracks[i - 1].Depth };
    }
}
