using MAVRO.Events.Variables;

namespace MAVRO.Runner.Powers;

/// <summary>What of the run's powers the counting of coins and points must know.</summary>
public sealed class ActivePowerups : DataAsset
{
    public GlobalBool DoubleCoinsPowerupActive { get; } = VariableProvider.Instance.GetBool(BoolVariableId.DoubleCoinPowerupActive)!;
    public GlobalInt HeadstartTier { get; } = VariableProvider.Instance.GetInt(IntVariableId.HeadstartTier)!;
    public GlobalInt ScoreBoosterTier { get; } = VariableProvider.Instance.GetInt(IntVariableId.ScoreBoosterTier)!;

    /// <summary>Back in the main menu, nothing is on.</summary>
    public void Reset()
    {
        ScoreBoosterTier.OnChanged -= PassOnScoreBooster;
        ScoreBoosterTier.OnChanged += PassOnScoreBooster;
        (HeadstartTier.Value, ScoreBoosterTier.Value, DoubleCoinsPowerupActive.Value) = (0, 0, false);
    }

    private static void PassOnScoreBooster(int tier) => App.AppManagers.CoreRunner.RunMultiplier.UpdateScoreBoosterTier(tier);
}
