/*
 * Tells powers apart by kind; Unknown is zero, hence the default.
 */
namespace MAVRO.Runner.Powers;

public enum PowerType { Unknown, DefaultBoard, Jetpack, Magnet, SpringShoes, DoubleScore, DoubleJump, DoubleCoins, Plus10ScoreMultiplier, RandomBoard, Headstart }
