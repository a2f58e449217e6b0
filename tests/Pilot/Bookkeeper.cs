using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Run;
using MAVRO.Run.Boosters;
using MAVRO.Runner.Powers;

namespace MAVRO.Pilot;

/// <summary>Counts a run a second time, by the powers that are on and what lies on the track, and says where the game counts otherwise.</summary>
public sealed class Bookkeeper
{
    private const int PerCoin = 2, PerFind = 30, PlusTen = 10;
    private static readonly int[] _perBooster = [0, 5, 6, 7];

    private readonly VantorEvent[] _finds =
    [
        EventProvider.Pickups_MysteryBox, EventProvider.Pickups_SuperMysteryBox, EventProvider.Pickups_Jetpack,
        EventProvider.Pickups_Magnet, EventProvider.Pickups_DoubleScore, EventProvider.Pickups_SpringShoes,
    ];
    private double _points;
    private float _way, _wayAhead;
    private int _multiplier, _multiplierOfFind;
    private bool _hasEnded;

    public Bookkeeper(Stage stage)
    {
        stage.Join(FrameStep.LateUpdates, Close);
        foreach (var find in _finds) find.AddListener(OnFind);
        EventProvider.Pickups_Coin.AddListener(OnCoin);
        EventProvider.State_GameStartedRun.AddListener(Begin);
        EventProvider.State_PlayerQuitRun.AddListener(End);
        EventProvider.State_TLR_RunEndedDueToTime.AddListener(End);
        Run.Points.Current.OnChanged.Add(OnPoints);
    }

    public int Coins { get; private set; }

    /// <summary>What the game says, and what it should.</summary>
    public string Balance => $"points {Run.Points.Current.Value} of {Math.Floor(_points):0}, coins {Run.Coins.Current.Value} of {Coins}";

    public bool IsRight => Math.Abs(Run.Points.Current.Value - _points) < 1.5 && Run.Coins.Current.Value == Coins;

    private static RunSessionData Run => AppManagers.CoreRunner.RunSessionData;
    private static int Base => AppManagers.ScoreMultiplier.BaseMultiplierSum;

    private static int Multiplier
    {
        get
        {
            var boosters = _perBooster[SystemProvider.Instance.GetSystem<BoosterSystem>()?.ScoreBoosterTier ?? 0];
            return (IsOn(PowerConstants.PowerIdDoubleScore) ? 2 : 1) * (Base + boosters + (IsOn(PowerConstants.PowerIdPlus10ScoreMultiplier) ? PlusTen : 0));
        }
    }

    private static bool IsOn(string power) => SystemProvider.Instance.GetSystem<PowerSystem>()?.GetPower(power)?.Status == Power.StatusType.Active;

    private void Begin()
    {
        _points = 0;
        _way = 0;
        _wayAhead = 0;
        Coins = 0;
        _hasEnded = false;
    }

    /// <summary>Coins on their way to a magnet come too late.</summary>
    private void End() => _hasEnded = true;

    /// <summary>The game counts the way one frame late, and a power may begin or end in the middle of a frame.</summary>
    private void Close()
    {
        var (now, left, step) = (Multiplier, Run.Points.Current.Value - _points, _wayAhead - _way);
        _points += step * (Math.Abs(left - step * _multiplier) <= Math.Abs(left - step * now) ? _multiplier : now);
        (_way, _wayAhead, _multiplier) = (_wayAhead, Run.Distance, now);
    }

    /// <summary>The game's own listeners were there first: this is what a find has just counted for.</summary>
    private void OnPoints() => _multiplierOfFind = Multiplier;

    private void OnFind() => _points += PerFind * _multiplierOfFind;

    private void OnCoin()
    {
        if (_hasEnded) return;
        var worth = IsOn(PowerConstants.PowerIdDoubleCoins) ? 2 : 1;
        Coins += worth;
        _points += worth * PerCoin * Base;
    }
}
