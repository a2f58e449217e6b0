/*
 * Keeps a route laid ahead of the observer. Setup fills Context with the pools and builders;
 * PrepareTheme and then PrepareRoute take a city and a route, draw the first section and queue the
 * preloading of chunks. Process then runs once a frame: it drops what has been passed and, when
 * the track ahead gets short, queues _trackLaying on the WorkerQueue, one job at a time. Past
 * WorldResetDistance it raises ShouldResetWorld and queues nothing more until the observer is back
 * below it.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Engine.Drawing;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Chunks;
using MAVRO.Track.Sections;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Routes;

/// <summary>Places chunks far ahead and fills them with life nearer by, a little in each frame.</summary>
public sealed partial class MainRouteGenerationSystem : DataThemeSystem<MainRouteGenerationSystemData, RouteGenerationSystem>, RouteGenerationSystem
{
    public const string ChunkPoolName = "Chunks";
    private const float DefaultPlaceDistance = 2000, DefaultSpawnDistance = 1800;
    private static readonly Vector3 _reviveOffset = new(0, 70, 112.5f);

    private readonly List<VantorChunk> _chunkSpawnQueue = new(10);
    private readonly List<Chunk> _templates = new(20);
    private readonly TrackLaying _trackLaying;
    private Scheduler? _scheduler;
    private SectionInstance _currentSection;
    private ConstraintPair _routeConstraints = new();
    private float _currentSectionRequestedZ, _observerPosition;

    /// <summary>A section was chosen, and its first chunk is to follow, however much lies ahead.</summary>
    private bool _isSectionDue;
    private WorkerQueue.Task? _spawnJob;
    private RunnerCoreThemeAdapter? _currentThemeAdapter;
    private ThemeConfig? _themeConfig;

    public MainRouteGenerationSystem() => _trackLaying = new(this);

    public Vector3 Origin => _data!.Origin;
    public Vector3 StartPos { get; private set; }
    public float WorldResetDistance => _data!.WorldResetDistance;
    /// <summary>
    /// True without a section too: the pattern fails on a null Iterator as well as on one that has
    /// run out.
    /// </summary>
    public bool DidSpawnAllChunks => _currentSection.Iterator is not { HasNextChunk: true };
    public RouteContext Context { get; } = new();
    /// <summary>
    /// Looks at the laying job only; the preloading that PrepareRoute queues does not count.
    /// </summary>
    public bool IsWorking => _spawnJob is { State: WorkerQueue.TaskState.Queued or WorkerQueue.TaskState.Executing };
    public bool ShouldResetWorld { get; private set; }

    /// <summary>
    /// A queued section is enough by itself, however far the track reaches. Otherwise, with the
    /// observer at 300, placing goes on while the next anchor lies before 2300.
    /// </summary>
    private bool ShouldPlaceMore => _scheduler!.HasQueuedSection || Context.ChunkBuilder.NextAnchorPosition.Z < _observerPosition + DefaultPlaceDistance;
    /// <summary>
    /// Only the last chunk in the queue is measured: with the observer at 300 it must lie before
    /// 2100.
    /// </summary>
    private bool ShouldSpawnMore => _chunkSpawnQueue.Count > 0 && _chunkSpawnQueue[^1].Transform.LocalPosition.Z < _observerPosition + DefaultSpawnDistance;

    public override void InitializeData(SystemDataContainer container)
    {
        base.InitializeData(container);
        ResetStartPos();
    }

    public override void Setup()
    {
        _themeConfig = null;
        Context.ChunkPool = PoolRegistry.Pools.GetOrCreate(ChunkPoolName)!;
        Context.ChunkBuilder = new(Context.ChunkPool);
        Context.EntityManager = new(PoolRegistry.Pools.GetOrCreate("Entities")!);
        Context.Random = new();
        Context.BlockPool = PoolRegistry.Pools.GetOrCreate("Blocks")!;
        PoolRegistry.BeginBalancing(null);
    }

    public void PrepareTheme(ThemeConfig? themeConfig)
    {
        if (themeConfig is null)
        {
            EngineLog.Error("FATAL: Theme cannot be null. Aborting level preparation");
            return;
        }
        // UnloadTheme and Setup clear the field, so after them even the same theme is applied
        // anew.
        if (ReferenceEquals(themeConfig, _themeConfig)) return;
        (_themeConfig, _currentThemeAdapter) = (themeConfig, new(themeConfig.Theme));
        themeConfig.ApplyRenderSettings();
        foreach (var skin in themeConfig.Skins) Stage.Current.Part<Scenery>().Expect(skin.Look); // some show up in the middle of a later run only
    }

    public void PrepareRoute(RouteConfig routeConfig)
    {
        Context.RouteConfig = routeConfig;
        // Seed is read just once here, since an unforced one is drawn anew at each reading. The
        // unchecked cast lets a negative seed wrap: -1 becomes 4294967295.
        Context.Random!.SetGenerator(MavroRandom.MakeRandomGen(unchecked((uint)routeConfig.Seed)));
        Context.ChunkBuilder.Prepare(Origin);
        Context.ChunkBuilder.CleanAllChunks();
        Context.EntityManager.CleanupAllEntities();
        (_scheduler, _routeConstraints) = (routeConfig.Scheduler, routeConfig.Constraints);
        _chunkSpawnQueue.Clear();
        _observerPosition = 0;
        // Must be set before OnPrepare, which picks the city's sections by it.
        _scheduler.City = _themeConfig?.CityId ?? "";
        // The same seed gives the same route only if the sections also forget whose turn it was.
        if (routeConfig.IsSeedForced) _scheduler.Reset();
        _scheduler.OnPrepare(Context.Random);
        var section = _scheduler.GetNextSection(0, Context.Random, out _currentSectionRequestedZ);
        if (section == null) return;
        (_currentSection, _isSectionDue) = (section.MakeInstance(Context.Random), false);
        WorkerQueue.Instance!.Enqueue(PreloadPools(_scheduler.GetAllChunkTemplates()));
        Process(Vector3.Zero);
    }

    public void Process(Vector3 observerPosition)
    {
        // Comes first, for ShouldPlaceMore and ShouldSpawnMore measure from it.
        _observerPosition = observerPosition.Z;
        Context.ChunkBuilder.CleanupPassedChunks(_observerPosition);
        Context.EntityManager.CleanupEntities(_observerPosition);
        // No reset is asked for while track is being laid. The distance itself is not enough:
        // 50000 has to be passed.
        ShouldResetWorld = !IsWorking && WorldResetDistance < _observerPosition;
        if (!_currentSection.IsValid) return;
        // The same _trackLaying object is queued again each time, so its last job must be over
        // first.
        if (!IsWorking && !ShouldResetWorld && (ShouldPlaceMore || ShouldSpawnMore)) _spawnJob = WorkerQueue.Instance!.Enqueue(_trackLaying);
    }

    public void WorldReposition(float amount)
    {
        // The start moves back with the track: after a shift of 50000 a start at 0 lies at -50000,
        // until ResetStartPos takes the authored value again.
        StartPos -= new Vector3(0, 0, amount);
        Context.ChunkBuilder.WorldReposition(amount);
        Context.EntityManager.WorldReposition(amount);
    }

    public Vector3 FindReviveSpot(Vector3 position)
    {
        if (Context.ChunkBuilder.FindNextChunk(position) is { } chunk) return chunk.Transform.Position;
        EngineLog.Warning("Unable to find revive chunk");
        return position + _reviveOffset;
    }

    /// <summary>
    /// Dropping the section makes IsValid false, so Process still removes what was passed but lays
    /// nothing until PrepareRoute has drawn another.
    /// </summary>
    public void UnloadTheme()
    {
        Context.ChunkBuilder.CleanAllChunks();
        Context.EntityManager.CleanupAllEntities();
        _chunkSpawnQueue.Clear();
        Context.BlockPool.WipeInstancePool();
        Context.ChunkPool.WipeInstancePool(); // they wear what the city gave them
        (_themeConfig, _currentSection) = (null, default);
    }

    public void ResetStartPos() => StartPos = _data!.StartPos;
}
