using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Economy.Wallet;

/// <summary>A curve that rises quickly and levels off at <see cref="Max"/>, to price one thing in another.</summary>
public sealed class CurrencyConversionData
{
    [SerializedAs("max")] public float Max;
    [SerializedAs("steepness"), Required] public float Steepness;
    [SerializedAs("sheerness"), Required] public float Sheerness;

    public int Convert(double x) => Convert(Max, (float)x);
    public int Convert(float x) => Convert(Max, x);

    /// <param name="baseValue">Stands for the highest value.</param>
    public int Convert(float baseValue, float timeLeftSeconds) => (int)MathF.Ceiling(baseValue / (1 + Steepness * MathF.Exp(-Sheerness * timeLeftSeconds)));
}
