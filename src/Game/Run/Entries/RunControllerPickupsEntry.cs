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
        EventProvider.Pickups_Coin.AddListener(OnCoin);
        EventProvider.Pickups_Key.AddListener(OnKey);
        EventProvider.Pickups_SeasonToken.AddListener(OnSeasonToken);
        _modifiers.FillWith(AppManagers.Profiles.Current.Upgrades.ActiveModifiers);
    }

    public override void RunEnded()
    {
        EventProvider.Pickups_Coin.RemoveListener(OnCoin);
        EventProvider.Pickups_Key.RemoveListener(OnKey);
        EventProvider.Pickups_SeasonToken.RemoveListener(OnSeasonToken);
    }

    private void OnCoin() => EventProvider.Gained_Coins.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.Coin, _doubleCoinsPowerupActive ? 2 : 1));
    private void OnKey() => EventProvider.Gained_Keys.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.Key, 1));
    private void OnSeasonToken() => EventProvider.Gained_SeasonTokens.DispatchEvent(_modifiers.GetModifiedValue(ModifierSubType.SeasonToken, 1));
}
