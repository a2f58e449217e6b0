using MAVRO.Economy.Sources;

namespace MAVRO.Screens.Collection;

/// <summary>What the player can do with what is looked at. Content gives a look to each name.</summary>
public static class ActionButtonType
{
    public const string Select = nameof(Select), Selected = nameof(Selected), Purchase = nameof(Purchase), Locked = nameof(Locked), SeasonHunt = nameof(SeasonHunt), Challenge = nameof(Challenge),
        Calendar = nameof(Calendar), Hidden = nameof(Hidden), Tokens = nameof(Tokens), FacebookLogin = nameof(FacebookLogin), FirstIAP = nameof(FirstIAP), UpgradeToggle = nameof(UpgradeToggle),
        Play = nameof(Play), Cooldown = nameof(Cooldown), Try = nameof(Try);

    public static string FromItemSource(ItemSource source) => source switch
    {
        ItemSource.LiveEvent_CharacterHunt or ItemSource.ChallengePurchase => Purchase,
        ItemSource.Owned => Play,
        _ => source.ToString()
    };
}
