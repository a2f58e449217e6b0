/*
 * Plays a CityStreet frame by frame with a ScriptedPlayer and keeps time, way and coins, until the
 * time is up or the ground's log contains "dead".
 */
using MAVRO.DevTools.TestLab;
using MAVRO.Events;

namespace MAVRO.Game.Tests.Track;

/// <summary>The scripted player on the street of the tests.</summary>
internal sealed class QuickRunner(CityStreet street)
{
    private readonly ScriptedPlayer _player = new(street.Ground.Stage, street.Ground.Motor, street.Ground.Press);

    public float Seconds { get; private set; }
    public float Way => street.Ground.At.Z - street.RouteStart;
    public int Coins { get; private set; }
    public bool IsAsleep { get; init; }

    /// <summary>What stopped it, for who has to find out why.</summary>
    public string End => $"ended after {Way:0} units in lane {_player.Lane} at {street.Ground.At}, before it {_player.View}";

    /// <summary>
    /// The argument is a total, not an addition: Seconds is kept between calls, so Run(10) followed
    /// by Run(15) plays five seconds more.
    /// </summary>
    public void Run(float seconds)
    {
        EventProvider.Pickups_Coin.AddListener(Count);
        for (; Seconds < seconds && !street.Ground.Log.Contains("dead"); Seconds += 1 / 60f)
        {
            if (!IsAsleep) _player.Look(1 / 60f);
            street.Ground.Step();
            // Only a positive result of Lay is handed on to Follow.
            if (street.Lay(street.Ground.At.Z) is > 0 and var back) street.Follow(back);
        }
        EventProvider.Pickups_Coin.RemoveListener(Count);
    }

    private void Count() => Coins++;
}
