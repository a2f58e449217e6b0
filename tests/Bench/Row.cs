namespace MAVRO.Bench;

/// <summary>One line of the table.</summary>
/// <param name="Limit">What we promise; none for lines that only inform.</param>
public sealed record Row(string Name, double Measured, string Unit, double? Limit = null);
