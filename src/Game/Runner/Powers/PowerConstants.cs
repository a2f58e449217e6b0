/*
 * Holds the texts that the power configs return as PowerId; since PowerSystem replaces an older
 * power of the same id, two kinds of power must not share one.
 */
namespace MAVRO.Runner.Powers;

/// <summary>The ids that powers are looked up by.</summary>
public static class PowerConstants
{
    public const string PowerIdDefaultBoard = "Hoverboard";
    public const string PowerIdJetpack = "Jetpack";
    public const string PowerIdMagnet = "Magnet";
    public const string PowerIdSpringShoes = "SpringShoes";
    public const string PowerIdDoubleScore = "DoubleScore";
    public const string PowerIdDoubleCoins = "DoubleCoins";
    public const string PowerIdDoubleJump = "DoubleJump";
    public const string PowerIdPlus10ScoreMultiplier = "Plus10Score";
    public const string PowerIdRandomBoard = "RandomBoard";
}
