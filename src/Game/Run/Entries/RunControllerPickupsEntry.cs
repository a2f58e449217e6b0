/*
 * Turns each raw pickup event into a Gained event that carries the amount after upgrades. The
 * double coin state is read at each coin, the upgrades only once at the start of the run.
 */
using MAVRO.App;
using MAVRO.Economy.Upgrades;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.GameModes;

namespace MAVRO.Run.Entries;

/// <summary>Says what a find on the track is worth to this player. Only then does it count.</summary>
public sealed class RunControllerPickupsEntry : RunControllerEntry
{
    private readonly ActiveGameModifiers _modifiers = new();
    private readonly GlobalBool _doubleCoinsPowerupActive = VariableProvider.Instance.GetBool(BoolVariableId.DoubleCoinPowerupActive)!;

    public override void RunStarted()
    {
        ListenDuringRun(EventProvider.Pickups_Coin, OnCoin);
        ListenDuringRun(EventProvider.Pickups_Key, OnKey);
        ListenDuringRun(EventProvider.Pickups_SeasonToken, OnSeasonToken);
        // FillWith clears the old modifiers first, so nothing carries over from the last run.
        _modifiers.FillWith(AppManagers.Profiles.Current.Upgrades.ActiveModifiers);
    }

    /// <summary>
    /// Doubling goes into the input: a multiplier of 3 gives 6 coins instead of 3. With only an
    /// addition of 3 the result is 3 either way.
    /// </summary>
    private void OnCoin() => EventProvider.Gained_Coins.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.Coin, _doubleCoinsPowerupActive ? 2 : 1));
    private void OnKey() => EventProvider.Gained_Keys.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.Key, 1));
    private void OnSeasonToken() => EventProvider.Gained_SeasonTokens.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.SeasonToken, 1));
}
