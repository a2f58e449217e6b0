using System.Globalization;

namespace MAVRO.Economy.Conditions;

/// <summary>How conditions read their values and compare them with the player's.</summary>
public static class RequirementsHelper
{
    public static bool Compare(int source, int target, RequirementOperation operation) => Compare((double)source, target, operation);

    public static bool Compare(double source, double target, RequirementOperation operation) => operation switch
    {
        RequirementOperation.Equal => source == target,
        RequirementOperation.NonEqual => source != target,
        RequirementOperation.Greater or RequirementOperation.GreaterEqual => source >= target,
        RequirementOperation.Lower => source < target,
        RequirementOperation.LowerEqual => source <= target,
        _ => false
    };

    /// <summary>One of the targets suffices, also to be unequal.</summary>
    public static bool CompareAny(int source, int[] targets, RequirementOperation operation)
    {
        foreach (var target in targets)
            if (Compare(source, target, operation)) return true;
        return false;
    }

    /// <summary>In the list, or with any other operation than Equal: not in it. Nothing is neither.</summary>
    public static bool CompareList(string? source, string[] targets, RequirementOperation operation) => !string.IsNullOrEmpty(source) && targets.Contains(source) == (operation == RequirementOperation.Equal);

    /// <summary>2.15.3 is 2015003. Anything but three numbers is 0.</summary>
    public static int VersionToInt(string? version) => version?.Split('.') is [var major, var minor, var patch] ? ToInt(major) * 1_000_000 + ToInt(minor) * 1000 + ToInt(patch) : 0;

    public static int ToInt(string? text) => text == null ? 0 : int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
    public static double ToDouble(string? text) => text == null ? 0 : double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    public static int[] ToInts(string? text)
    {
        var texts = ToTexts(text);
        var numbers = new int[texts.Length];
        for (var i = 0; i < texts.Length; i++) numbers[i] = ToInt(texts[i]);
        return numbers;
    }

    public static string[] ToTexts(string? text) => (text ?? throw new FormatException("The list is missing")).Split(',', StringSplitOptions.TrimEntries);
}
