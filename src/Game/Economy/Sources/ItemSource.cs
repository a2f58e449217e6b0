namespace MAVRO.Economy.Sources;

/// <summary>The ways to a character or a board.</summary>
[Flags]
public enum ItemSource
{
    None = 0, Challenge = 1, SeasonHunt = 2, Tokens = 4, LiveEvent_CharacterHunt = 8, FacebookLogin = 16, Calendar = 32, FirstIAP = 64,
    Purchase = 128, Bundle = 256, Owned = 512, Default = 1024, LiveEvent_Multiplier = 2048, Tryable = 4096, ChallengePurchase = 8192, Any = -1
}
