namespace MAVRO.Bench;

/// <summary>One line of the table.</summary>
/// <param name="Limit">What we promise; none for lines that only inform.</param>
/// <param name="Baseline">The same work done without us, measured in the same run.</param>
/// <param name="MostTimes">How many times the baseline it may take.</param>
public sealed record Row(string Name, double Measured, string Unit, double? Limit = null, double? Baseline = null, double? MostTimes = null)
{
    public double? Ratio => Measured / Baseline;
    public bool IsMissed => Measured > Limit || Ratio > MostTimes;
}
