/*
 * Scripted sessions of a player: starting up, running, buying, running for hours, and trying all
 * boards and characters. Each scenario waits for the main menu before it touches managers or game
 * data, then awaits runs one by one under labels that tell them apart in the results. What must
 * happen during a run is done in WhileRunning or in listeners, which share fields with the loop in
 * OnExecute; the loop sets those before the run begins.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Missions.Sets;
using MAVRO.Screens.Shop;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.TestLab;

/// <summary>Starts, looks around for two seconds, and closes.</summary>
public sealed class TestLabScenarioBootstrapAndClose : TestLabAbstractScenario
{
    /// <summary>Of the same with progress from an earlier start, too.</summary>
    [Authored] private string _scenarioKey = "BootstrapAndClose";

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        TellPossessions();
        // Real time, not that of the game. Cancelling ends it early.
        await Task.Delay(2000, token);
    }
}

/// <summary>One whole run, and the beginning of the next: what players do most.</summary>
public sealed class TestLabScenarioRunOnce : TestLabAbstractScenario
{
    private const float ShortRun = 3;

    [Authored] private string _scenarioKey = "RunOnce";

    /// <summary>After which the player looks away.</summary>
    [Authored] private float _seconds = 60;

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        var home = await HomeShown(token);
        // The first run starts from the home screen, so that is awaited before; the second follows
        // from the first without a way back through it.
        await PlayRun("first", home.StartRun, _seconds, token);
        await PlayAgain("second", ShortRun, token);
    }
}

/// <summary>Runs until there are coins enough for a board, and buys it where players do.</summary>
public sealed class TestLabScenarioBuyBoard : TestLabAbstractScenario
{
    private const string Board = "hoverboard_single";
    private const float LongRun = 20;

    public override string Key => "BuyBoard";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        var (wallet, price, runs) = (AppManagers.Profiles.Current.Wallet, GameDataManager.Instance.Products!.GetProduct(Board)!.Cost!, 0);
        // Runs at least once, even if the purse is full enough from the start, and numbers the
        // runs "1", "2" and so on.
        do await WaitForRunCompleted($"{++runs}", disable3DRendering: false, LongRun, token);
        while (!wallet.CanAfford(price));

        Tap("Boosts", (await HomeShown(token)).SceneObject);
        // The shop may take a few frames to build its cards, so the search is repeated each frame
        // until the right one is there.
        ProductWidget? board;
        while ((board = Stage.Current.Root.GetAllBelow<ProductWidget>().Find(card => card.ProductData?.Id == Board)) == null) await NextFrame(token);
        // Read before the click: the loop below waits for the number of boards to change, and the
        // figures after it are differences from these.
        var (boards, coins) = (wallet.GetCurrency(CurrencyType.Hoverboards), wallet.GetCurrency(CurrencyType.Coins));
        Launch.Tell($"buys a board for {price.Value} coins, has {boards} boards and {coins} coins");
        await Pause(1, token);
        Tap("Cost", board.SceneObject);
        while (wallet.GetCurrency(CurrencyType.Hoverboards) == boards) await NextFrame(token);
        AddStat("boards_bought", wallet.GetCurrency(CurrencyType.Hoverboards) - boards);
        // Stands beside the price in the results, so that the two can be compared.
        AddStat("coins_paid", coins - wallet.GetCurrency(CurrencyType.Coins));
        AddStat("price", price.Value);
        await Pause(1, token);
        TakePicture("bought");
        TellPossessions();
        await Pause(1, token); // pictures take a moment
    }

    /// <summary>
    /// Searches only below the given object, as a name like "Cost" need not be unique on the whole
    /// screen.
    /// </summary>
    private static void Tap(string name, SceneObject where) => where.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == name)!.FakeClick();
}

/// <summary>
/// Run after run, with what must add up: coins, memory, and a log without exceptions.
/// Whole runs also count all that missions count: prices and goals rest on that.
/// </summary>
public sealed class TestLabScenarioSoak : TestLabAbstractScenario
{
    /// <summary>After which the player looks away. Now and then one plays on until the warden has them.</summary>
    [Authored] private float _seconds = 15, _longestSeconds = 300;
    /// <summary>
    /// Counted in runs. With 8 and 20, and 50 runs in all, whole runs are 8, 16, 24, 32, 40 and 48,
    /// and memory is noted after 20, 40 and 50.
    /// </summary>
    [Authored] private int _wholeRunInterval = 8, _memoryInterval = 20;

    /// <summary>
    /// Fractions are kept until the end: four times 10 points at a multiplier of 4 make 10, where
    /// whole numbers would give 8.
    /// </summary>
    private readonly Dictionary<MissionTarget, double> _counted = [];
    private int _coinsFromElsewhere;
    private bool _isWholeRun;

    public override string Key => "Soak";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        AddStat("purse_at_start", Purse.GetCurrency(CurrencyType.Coins));
        // Only now, since the purse belongs to the current profile. The starting balance is noted
        // just before, so that later changes can be set against it.
        Purse.OnCurrencyUpdated.Add(OnCurrencyUpdated);
        MissionTargetHelper.Instance.TargetUpdate.Add(Count);
        for (var run = 1; run <= Launch.Runs; run++)
        {
            // Must be set before the run starts, because Count reads it while the run is going on.
            _isWholeRun = run % _wholeRunInterval == 0;
            await WaitForRunCompleted($"{run}", disable3DRendering: true, _isWholeRun ? _longestSeconds : _seconds, token);
            if (_isWholeRun) TrackMarker($"{run}_whole");
            if (run % _memoryInterval == 0 || run == Launch.Runs) AddStat($"{run}_memory", GC.GetTotalMemory(forceFullCollection: true));
        }
        MissionTargetHelper.Instance.TargetUpdate.Remove(Count);
        foreach (var (target, amount) in _counted) AddStat("counted_" + target, (long)amount);
        AddStat("coins_from_elsewhere", _coinsFromElsewhere);
        AddStat("purse_at_end", Purse.GetCurrency(CurrencyType.Coins));
    }

    private static WalletModel Purse => AppManagers.Profiles.Current.Wallet;

    private void Count(MissionTarget target, int amount)
    {
        if (!_isWholeRun) return;
        // Score is taken back to what it would be without the multiplier: 300 points at 3 count as
        // 100. Other targets count as they come.
        var multiplier = target == MissionTarget.CollectScore ? AppManagers.ScoreMultiplier.BaseMultiplierSum : 1; // newcomers have none
        _counted[target] = _counted.GetValueOrDefault(target) + (double)amount / multiplier;
    }

    /// <summary>A finished round of missions may pay.</summary>
    private void OnCurrencyUpdated(Currency balance, int change, RewardOrigin origin)
    {
        // Coins from runs are left out. If the purse goes from 100 to 400 and 50 came from
        // elsewhere, the runs brought 250.
        if (balance.CurrencyType == CurrencyType.Coins && origin != RewardOrigin.Run) _coinsFromElsewhere += change;
    }
}

/// <summary>A short ride on each board there is.</summary>
public sealed class TestLabScenarioTryAllBoards : TestLabAbstractScenario
{
    private bool _isRiding;

    public override string Key => "TryAllBoards";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        // Copied first, so the list stays the same while other code runs between the awaits.
        foreach (var id in GameDataManager.Instance.Boards!.Boards.Keys.ToArray())
        {
            // Given before it is selected, as the player may not own it yet.
            AppManagers.Boards.AddBoardOrUpgrade(new BoardUpgradeIdentifier(id), RewardOrigin.Default);
            AppManagers.Boards.SelectBoard(id);
            // Without this only the first board would be ridden, for WhileRunning taps just once
            // while it is false.
            _isRiding = false;
            await WaitForRunCompleted(id, disable3DRendering: false, 5, token);
        }
    }

    protected override void WhileRunning(float time)
    {
        // Leaves the first second of the run alone, then taps a single time.
        if (_isRiding || time < 1) return;
        _isRiding = true;
        TapTwice();
    }
}

/// <summary>A short run as each character there is.</summary>
public sealed class TestLabScenarioTryAllCharacters : TestLabAbstractScenario
{
    public override string Key => "TryAllCharacters";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        foreach (var id in GameDataManager.Instance.Characters!.Characters.Keys.ToArray())
        {
            AppManagers.Characters.AddCharacter(CharacterOutfitIdentifier.DefaultFromCharacter(id), RewardOrigin.Default);
            AppManagers.Characters.SelectCharacter(CharacterOutfitIdentifier.DefaultFromCharacter(id));
            // Gives the home screen a second to show the new character before the picture is
            // taken.
            await Pause(1, token);
            TakePicture(id + "_home");
            await WaitForRunCompleted(id, disable3DRendering: false, 5, token);
        }
    }
}
