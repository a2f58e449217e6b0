using MAVRO.App;
using MAVRO.Base.Clocks;

namespace MAVRO.Economy.Upgrades;

/// <summary>Ends bought modifiers on time, while the player is in the main menu: none ends within a run.</summary>
public sealed class ProfileUpgradeExpirator(AppTime time)
{
    private const float Interval = 1;
    private float _elapsedTime;

    /// <summary>Looks once a second. Called every frame.</summary>
    public void Update()
    {
        _elapsedTime += VantorTime.deltaTime;
        if (_elapsedTime < Interval) return;
        _elapsedTime = 0;
        AppManagers.Profiles.Current?.Upgrades.CheckExpired(time.ClientUnixTime);
    }
}
