using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Economy.Conditions;

/// <summary>Turns conditions of the game data into questions about the player. An area adds those that ask about it, with <c>Add</c>.</summary>
public static partial class RequirementsFactory
{
    private const string Platform = "google";
    private static readonly Func<bool> _always = () => true, _never = () => false;
    private static readonly HashSet<RequirementType> _unanswered = [];

    /// <summary>Best called where the manager that can tell is made: all are there before the first condition is read.</summary>
    /// <param name="make">Reads the value once and gives the question. A <see cref="FormatException"/> says that it can't be read.</param>
    public static void Add(RequirementType type, Func<RequirementData, Func<bool>> make) => _conditions[type] = make;

    /// <summary>For a condition without a value.</summary>
    public static void Add(RequirementType type, Func<bool> question) => _conditions[type] = _ => question;

    /// <summary>Whether they hold now.</summary>
    /// <param name="defaultValue">The answer where there are no conditions at all.</param>
    public static bool Validate(RequirementsCollection? requirements, bool defaultValue) => requirements?.Validate() ?? defaultValue;

    /// <summary>Hours, days and chances may have a fraction.</summary>
    public static Func<bool> WithNumber(RequirementData data, Func<double> read)
    {
        var target = ToDouble(data.Value);
        return () => Compare(read(), target, data.Operation);
    }

    public static Func<bool> WithCount(RequirementData data, Func<int> read)
    {
        var target = ToInt(data.Value);
        return () => Compare(read(), target, data.Operation);
    }

    /// <summary>One of several suffices.</summary>
    public static Func<bool> WithCounts(RequirementData data, Func<int> read)
    {
        var targets = ToInts(data.Value);
        return () => CompareAny(read(), targets, data.Operation);
    }

    /// <summary>What has never happened is not long ago, either.</summary>
    public static Func<bool> Once(Func<DateTime> date, Func<bool> condition) => () => !date().IsNever() && condition();

    public static TimeSpan Since(DateTime time) => AppCore.Time.ClientTime - time;

    /// <summary>What asks for something that the game doesn't have yet never holds. That is logged once.</summary>
    internal static Func<bool> Generate(RequirementData? data)
    {
        if (data == null) return _always;
        if (_conditions.TryGetValue(data.Type, out var make)) return make(data);
        if (_unanswered.Add(data.Type)) EngineLog.Warning($"Nothing answers the condition {data.Type} yet: it doesn't hold");
        return _never;
    }

    /// <summary>Why a condition cannot be read. None for one that can, and for one that the game doesn't have yet.</summary>
    internal static string? FindMistake(RequirementData data)
    {
        try { _ = _conditions.GetValueOrDefault(data.Type)?.Invoke(data); }
        catch (Exception e) when (e is FormatException or OverflowException) { return e.Message; }
        return null;
    }
}
