namespace MAVRO.Screens.Challenges;

/// <summary>The part of a line that belongs to one prize. What it asks for lies in the middle.</summary>
public readonly record struct ScoreSpan(float Min, float Required, float Max)
{
    /// <summary>From 0 at the lower end to 1 at the upper. Below zero for scores that don't come this far.</summary>
    public float PlaceOf(float score)
    {
        if (score < Required) return (score - Min) / (Required - Min) / 2;
        return Max <= Required ? 1 : 0.5f + Math.Min(1, (score - Required) / (Max - Required)) / 2;
    }
}
