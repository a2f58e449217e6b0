/*
 * Runs the scene that holds the menu and the runs: it registers the systems, names the assets to
 * load and puts the run controller and the state machine together. OnAwake makes the two asset
 * groups, which the later steps need. During the bootstrap OnSynchronousBootstrap fills
 * _runController, OnRequiredAssetsLoaded gives it to a fresh state machine, and OnThemeReady
 * switches on what needs a loaded city. Challenges created before the scene is active wait in
 * _createdChallenges.
 */
using MAVRO.App.State;
using MAVRO.Base.Pools;
using MAVRO.Challenges.Data;
using MAVRO.DevTools.Runs;
using MAVRO.Events;
using MAVRO.Missions.Tutorial;
using MAVRO.Presentation.Audio;
using MAVRO.Presentation.Cameras;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.World;
using MAVRO.Run;
using MAVRO.Run.Boosters;
using MAVRO.Run.Entries;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;
using MAVRO.Run.Revive;
using MAVRO.Runner.Character;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Pursuit;
using MAVRO.Track.Mutators;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;

namespace MAVRO.App.Scenes;

/// <summary>The main menu and every run.</summary>
public sealed partial class MainRunnerSceneContext : GameSceneContext, IMilestoneSource
{
    /// <summary>
    /// In milliseconds: the budget PoolRegistry gets once the city is ready.
    /// </summary>
    private const int BalancingWhileRunning = 10;

    /// <summary>
    /// Not run itself: OnRequiredAssetsLoaded makes a copy of it.
    /// </summary>
    [Authored] private BaseRunnerStateMachine _stateMachineTemplate;
    [Authored] private CameraModifier[] _cameraModifiers = [];
    private readonly RunController _runController = new();
    /// <summary>
    /// Handed to RunControllerMilestonesEntry, while the provider members here answer from it.
    /// </summary>
    private readonly MilestoneDictionary _milestones = new();
    /// <summary>
    /// Filled through AddThemeDependedAsset as mutators ask for models, and gone through by
    /// EnableThemeMutators after the city stage.
    /// </summary>
    private readonly List<IThemedAssetMutator> _themeMutators = [];

    /// <summary>What depends on the city: it goes when the next scene has started.</summary>
    private BootstrapPreloadAsset _themeDependetAssets = null!;

    /// <summary>Screens of runs: they come when home is there.</summary>
    private BootstrapPreloadAsset _runAssetsStep = null!;

    /// <summary>Since the scene was made. What it knows comes later.</summary>
    private readonly List<(string Id, ChallengeInstanceData? Challenge)> _createdChallenges = [];

    public override Type SceneClassType => typeof(MainRunnerSceneContext);

    /// <summary>None until all that it needs is loaded.</summary>
    public BaseRunnerStateMachine? StateMachine { get; private set; }

    public IEnumerable<MilestoneProvider> MilestoneProviders => _milestones.Providers;

    public MilestoneProvider? GetMilestoneProvider(string? groupId) => _milestones.GetNextProvider(groupId);
    public MilestoneProvider? GetMilestoneProvider() => _milestones.GetNextProvider();

    /// <summary>For mutators that bring models of their own: they are enabled once these are loaded.</summary>
    public override void AddThemeDependedAsset<T>(string assetId, IThemedAssetMutator mutator)
    {
        _themeDependetAssets.AddRequest<T>(assetId);
        _themeMutators.Add(mutator);
    }

    public override void KeepAssetLoaderReference(List<BootstrapPreloadAsset> assets)
    {
        // The base knows nothing of the two groups made in this class, so they are added here.
        // They unload on Dispose, not when this scene is deactivated.
        base.KeepAssetLoaderReference(assets);
        assets.AddRange([_themeDependetAssets, _runAssetsStep]);
    }

    public override void Deactivate()
    {
        // The base goes first: it removes listeners and mutators while the routes and the city
        // they may have altered are still loaded.
        base.Deactivate();
        RouteSystem.Instance.UnloadRoutes();
        ThemeSystem.Instance.UnloadCity();
    }

    protected override void OnAwake()
    {
        (_themeDependetAssets, _runAssetsStep) = (new(lazy: false), new(lazy: true));
        // Listens from the start, so a challenge may arrive before the scene is active;
        // OnCreatedChallenge keeps it until then.
        Listen(AppManagers.Challenges.OnChallengeCreated, OnCreatedChallenge);
        Listen(AppManagers.Profiles.OnLeaving, EndRun);
    }

    /// <summary>Their order is that of their set-up.</summary>
    protected override void RegisterSystems()
    {
        RegisterSystem(new MainEnemySystem());
        RegisterSystem(new MainHoverboardSystem());
        RegisterSystem(new DefaultMainCharacterSystem());
        RegisterSystem(new MainSpawnSystem());
        RegisterSystem(new MainPowerSystem());
        RegisterSystem(new MainTrainAudioSystem());
        RegisterSystem(new MainUpgradeSystem());
        RegisterSystem(new MainBoardPayment());
        RegisterSystem(new MainBoosterSystem());
        RegisterSystem(new MainReviveSystem());
        RegisterSystem(new MainTutorialSystem());
        RegisterSystem(new MainRouteGenerationSystem());
        RegisterSystem(new MainRunDebugSystem());
    }

    protected override void AddPreloadedAssets()
    {
        var look = RunLook.Current;
        foreach (var mode in (OutfitVisualMode[])[OutfitVisualMode.Run, OutfitVisualMode.Menu])
            AddPreloadedAsset<OutfitBaseConfig>(OutfitBaseConfig.IdToOutfitConfig(look.Character, look.Outfit, mode), required: false);
        AddPreloadedAsset<ViewConfig>(ViewConfigIds.UiMainMenuView, required: false);
        string[] views =
        [
            ViewConfigIds.UiRunView, ViewConfigIds.UiRunViewHints, ViewConfigIds.UiRunReviveView,
            ViewConfigIds.UiEndRunView, ViewConfigIds.UiPauseView, ViewConfigIds.UiNewHighScoreView
        ];
        foreach (var view in views) _runAssetsStep.AddRequest<ViewConfig>(view);
        // Goes on only for a profile whose tutorial is unfinished. The pattern does not match a
        // missing profile either, so without one the tutorial screens are not requested.
        if (AppManagers.Profiles.Current is not { Tutorial.RunTutorialCompleted: false }) return;
        AddPreloadedAsset<ViewConfig>(ViewConfigIds.UiMainMenuFtueView, required: false);
        _runAssetsStep.AddRequest<ViewConfig>(ViewConfigIds.UiTutorialView);
    }

    protected override void AddMutators()
    {
        base.AddMutators();
        // These come after the mutators of live events and of the game mode. AddMutator leaves out
        // those whose requirements are not met, and without a challenge the list is empty.
        foreach (var mutator in GetInfo<ChallengeInfo>()?.Challenge?.Mutators ?? []) AddMutator(mutator);
    }

    /// <summary>What counts and reports during a run depends on what is played.</summary>
    protected override void OnSynchronousBootstrap()
    {
        // Has to come first, so that the question for a challenge below is put to the newest one.
        UpdateInfoChallenge();
        var mode = GetInfo<GameModeInfo>();
        // Without a GameModeInfo none of the patterns on mode match. If there is no challenge
        // either, only run time, milestones, pickups and barriers are counted.
        if (mode is { LeaderboardsEnabled: true }) _runController.AddEntry(new RunControllerLeaderboardsEntry());
        if (mode is { TopRunEnabled: true }) _runController.AddEntry(new RunControllerTopRunEntry());
        if (mode is { SeasonHuntEnabled: true }) _runController.AddEntry(new RunControllerSeasonHuntEntry());
        if (GetInfo<ChallengeInfo>().HasChallenge())
        {
            _runController.AddEntry(new RunControllerChallengesEntry());
            _runController.AddEntry(new RunControllerHintsEntry());
        }
        if (mode is { Entry.AllowHoverboards: true }) _runController.AddEntry(new RunControllerHoverboardEntry());
        _runController.AddEntry(new RunControllerRunTimeEntry());
        _runController.AddEntry(new RunControllerMilestonesEntry(_milestones));
        _runController.AddEntry(new RunControllerPickupsEntry());
        _runController.AddEntry(new RunControllerBarriersEntry());
        // After the last AddEntry, so that the controller starts with its full set of entries.
        _runController.Initialize();
    }

    protected override void OnRequiredAssetsLoaded()
    {
        // AddMutator only prepared these. They are enabled here, before the state machine exists.
        _mutators.EnableAllStatic();
        foreach (var modifier in _cameraModifiers) modifier.Initialize();
        // The template stays as authored. Until this line StateMachine is null, and callers have
        // to expect that.
        StateMachine = _stateMachineTemplate.Copy(SceneObject);
        StateMachine.SetRunController(_runController);
    }

    /// <summary>Whoever closes the window in a run has ended it there.</summary>
    private void EndRun()
    {
        // The profile may also be left from the menu, where there is no run to end.
        if (!AppManagers.CoreRunner.IsInActiveRun) return;
        // Listeners hear that the player quit before the controller is brought home.
        EventProvider.State_PlayerQuitRun.DispatchEvent();
        AppManagers.CoreRunner.BringHome(_runController);
    }

    /// <summary>The day's challenge is over while its scene stays: runs count for the next one.</summary>
    private void OnCreatedChallenge(string id, ChallengeInstanceData? challenge)
    {
        _createdChallenges.Add((id, challenge));
        // Before activation the challenge just stays in the list, and OnSynchronousBootstrap takes
        // it up. Afterwards it is applied at once.
        if (IsActivated) UpdateInfoChallenge();
    }

    private void UpdateInfoChallenge()
    {
        // Applied in the order of arrival, so the newest is tried last. The list is then emptied,
        // so that no challenge is offered twice.
        foreach (var (id, challenge) in _createdChallenges) GetInfo<ChallengeInfo>().TrySetNewChallenge(id, challenge);
        _createdChallenges.Clear();
    }

    private void EnableThemeMutators()
    {
        foreach (var mutator in _themeMutators) mutator.EnableForTheme();
    }

    /// <summary>
    /// Last step of the track branch: the city is loaded and the route laid, which is why Theme is
    /// taken as present below.
    /// </summary>
    private void OnThemeReady()
    {
        // Set before balancing is enabled, so that it starts with this budget.
        PoolRegistry.BalancingBudgetMS = BalancingWhileRunning;
        PoolRegistry.BalancingEnabled = true;
        EventProvider.Ui_DropdownAllowed.DispatchEvent(true);
        AppManagers.InGameNotifications.GatherNotifications();
        SharedSceneContext.Current!.MainCamera.Camera.Far = ThemeSystem.Instance.Theme!.CameraFar;
        BendShaderController.Instance.EnableBend();
        // Not awaited, so the start of the scene does not depend on the answer.
        if (GetInfo<GameModeInfo>() is { TopRunEnabled: true }) _ = AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: false); // the first run is to have rivals
    }
}
