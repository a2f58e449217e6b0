/*
 * Puts the shared managers into a known state before a test plays a run: Begin swaps in a new
 * profile, replaces parts of the game data, then refreshes the multipliers and clears the run's
 * counters. Runs and Profile look the managers up on each read, so they show the new state at
 * once.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Missions.Sets;
using MAVRO.Profile;
using MAVRO.Run;
using MAVRO.Run.GameModes;

namespace MAVRO.Game.Tests.Run;

/// <summary>Somebody who plays: a fresh profile with all that runs ask of it.</summary>
internal static class Player
{
    public static CoreRunnerManager Runs => AppManagers.CoreRunner;
    public static ProfileModel Profile => AppManagers.Profiles.Current;

    /// <param name="missionSets">Finished: each counts for one more in the score.</param>
    public static void Begin(int missionSets = 0, int keys = 0)
    {
        // Goes first, since Profile below means whichever profile is active.
        AppManagers.Profiles.SetActiveProfile(new());
        Profile.Tutorial.RunTutorialCompleted = true;
        Profile.Missions.CurrentMissionSet = missionSets;
        Profile.Characters.SelectedCharacter = new("pellor");
        Profile.Wallet.AddCurrency(CurrencyType.Keys, keys, RewardOrigin.Default);
        GameDataManager.Instance.DataObject!.Missions = new() { StorySets = [.. Enumerable.Range(0, 29).Select(_ => new MissionSetData())] };
        GameDataManager.Instance.DataObject!.GameModes = new() { GameModeEntries = { [GameModeDataCollection.DefaultGameMode] = new() } };
        GameDataManager.Instance.DataObject!.RunConfiguration = new();
        // Has to follow the change of CurrentMissionSet, which counts in the multiplier.
        AppManagers.ScoreMultiplier.RecalculateAllMultipliers();
        AppManagers.CoreRunner.RunSessionData.Reset();
        AppManagers.CoreRunner.RunMultiplier.Reset();
    }
}
