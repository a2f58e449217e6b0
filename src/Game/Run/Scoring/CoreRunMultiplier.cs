/*
 * Holds what a run itself adds to the score multiplier: score boosters, mystery powerups and the
 * doubler. Each change is stored first and raised afterwards, so a listener that reads TotalValue
 * gets the new number. The booster values must be assigned before a tier can be set.
 */
using MAVRO.App;
using MAVRO.Base.Logging;

namespace MAVRO.Run.Scoring;

/// <summary>What multiplies the points of this run, on top of what the player brings along.</summary>
public class CoreRunMultiplier
{
    private int _boosterMultiplier;
    private IReadOnlyList<int>? _boosterTierMultiplier;

    public ListenerList<Action<int>> OnScoreBoosterMultiplierApplied { get; } = new();
    public ListenerList<Action<int>> OnMysteryPowerupMultiplierApplied { get; } = new();
    public ListenerList<Action<bool>> OnDoubleScorePowerupMultiplierApplied { get; } = new();
    public ListenerList<Action> OnReset { get; } = new();

    /// <summary>
    /// The doubler comes last and doubles the player's own part as well: base 5, boosters 3 and
    /// mystery 2 give 10, or 20 with the doubler.
    /// </summary>
    public int TotalValue => (DoubleScorePowerupActive ? 2 : 1) * (AppManagers.ScoreMultiplier.BaseMultiplierSum + _boosterMultiplier + MysteryPowerupMultiplier);

    public int MysteryPowerupMultiplier
    {
        get;
        set
        {
            field = value;
            OnMysteryPowerupMultiplierApplied.Raise(value);
        }
    }

    public bool DoubleScorePowerupActive
    {
        get;
        set
        {
            field = value;
            OnDoubleScorePowerupMultiplierApplied.Raise(value);
        }
    }

    /// <param name="multipliers">What each number of score boosters adds, one booster first.</param>
    public void AssignScoreBoosterMultipliers(IReadOnlyList<int> multipliers) => _boosterTierMultiplier = multipliers;

    public void UpdateScoreBoosterTier(int tier)
    {
        if (_boosterTierMultiplier == null)
        {
            EngineLog.Error("ScoreMultiplier: Trying to update score booster tier before multiplier values were assigned");
            return;
        }
        // Tiers start at 1 and the list at 0: with [5, 8], tier 2 adds 8, while tiers 0 and 3 add
        // nothing.
        _boosterMultiplier = tier >= 1 && tier <= _boosterTierMultiplier.Count ? _boosterTierMultiplier[tier - 1] : 0;
        OnScoreBoosterMultiplierApplied.Raise(_boosterMultiplier);
    }

    /// <summary>Score boosters are taken back by those who sold them.</summary>
    public void Reset()
    {
        (MysteryPowerupMultiplier, DoubleScorePowerupActive) = (0, false);
        // Works out the parts from the selected items again, so whoever hears OnReset reads a
        // fresh sum.
        AppManagers.ScoreMultiplier.RefreshAddedMultipliers();
        OnReset.Raise();
    }
}
