/*
 * Reads numbers and lists in the invariant culture, so that "1.5" means the same whatever language
 * the device is set to.
 */
using System.Globalization;

namespace MAVRO.Economy.Conditions;

/// <summary>How conditions read their values and compare them with the player's.</summary>
public static class RequirementsHelper
{
    /// <summary>
    /// Nothing is lost on the way, as a double holds every int exactly.
    /// </summary>
    public static bool Compare(int source, int target, RequirementOperation operation) => Compare((double)source, target, operation);

    /// <summary>
    /// Equality is exact, without a tolerance. An operation not listed here makes the condition
    /// fail.
    /// </summary>
    public static bool Compare(double source, double target, RequirementOperation operation) => operation switch
    {
        RequirementOperation.Equal => source == target,
        RequirementOperation.NonEqual => source != target,
        RequirementOperation.Greater or RequirementOperation.GreaterEqual => source >= target,
        RequirementOperation.Lower => source < target,
        RequirementOperation.LowerEqual => source <= target,
        _ => false
    };

    /// <summary>
    /// A missing value counts as 0, while unreadable text throws.
    /// </summary>
    public static int ToInt(string? text) => text == null ? 0 : int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
    public static double ToDouble(string? text) => text == null ? 0 : double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>
    /// "a, b" gives "a" and "b"; "a,,b" keeps the empty entry in the middle.
    /// </summary>
    public static string[] ToTexts(string? text) => (text ?? throw new FormatException("The list is missing")).Split(',', StringSplitOptions.TrimEntries);
}
