using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.DevTools.TestLab;

/// <summary>Starts, looks around for two seconds, and closes.</summary>
public sealed class TestLabScenarioBootstrapAndClose : TestLabAbstractScenario
{
    public override string Key => "BootstrapAndClose";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        await Task.Delay(2000, token);
    }
}

public sealed class TestLabScenarioRunOnce : TestLabAbstractScenario
{
    [Authored] private string _scenarioKey = "RunOnce";

    /// <summary>After which the player looks away.</summary>
    [Authored] private float _seconds = 60;

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        await WaitForRunCompleted("first", disable3DRendering: false, _seconds, token);
    }
}

/// <summary>Run after run, with what must add up: coins, memory, and a log without exceptions.</summary>
public sealed class TestLabScenarioSoak : TestLabAbstractScenario
{
    [Authored] private float _seconds = 15;

    public override string Key => "Soak";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        AddStat("purse_at_start", Purse);
        for (var run = 1; run <= Launch.Runs; run++)
        {
            await WaitForRunCompleted($"{run}", disable3DRendering: true, _seconds, token);
            AddStat($"{run}_memory", GC.GetTotalMemory(forceFullCollection: true));
        }
        AddStat("purse_at_end", Purse);
        AddStat("exceptions", Launch.Log.Exceptions);
    }

    private static int Purse => AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Coins);
}

/// <summary>A short ride on each board there is.</summary>
public sealed class TestLabScenarioTryAllBoards : TestLabAbstractScenario
{
    public override string Key => "TryAllBoards";

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        foreach (var id in GameDataManager.Instance.Boards!.Boards.Keys.ToArray())
        {
            AppManagers.Boards.AddBoardOrUpgrade(new BoardUpgradeIdentifier(id), RewardOrigin.Default);
            AppManagers.Boards.SelectBoard(id);
            await WaitForRunCompleted(id, disable3DRendering: false, 5, token, board: true);
        }
        AddStat("exceptions", Launch.Log.Exceptions);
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
            await Pause(1, token);
            TakePicture(id + "_home");
            await WaitForRunCompleted(id, disable3DRendering: false, 5, token);
        }
        AddStat("exceptions", Launch.Log.Exceptions);
    }
}
