namespace MAVRO.Track.Spawning;

/// <summary>What a pick-up looks like, whichever model stands for it today. Content stores the numbers.</summary>
public enum SpawnerVisual
{
    None = 0,
    Coin = 1,
    Key = 2,
    DoubleScore = 101,
    Magnet = 102,
    SpringShoes = 103,
    TimeBooster = 201,
    Letter = 301,
    CharacterLetter = 302,
    Jetpack = 401,
    JetpackCoin = 402,
    MysteryBox = 501,
    SuperMysteryBox = 502,
    MysteryPowerup = 503,
    Pogostick = 601,
    PogostickCoin = 602,
    SeasonToken = 701,
}
