using MAVRO.Base.Numbers;
using MAVRO.Profile.Expiring;

namespace MAVRO.Profile.Merging;

/// <summary>The ways in which two values, lists or maps become one. Lists and maps are merged into the first one, and lose nothing. One that is missing adds nothing.</summary>
internal static class Choice
{
    public static DateTime GetNewest(DateTime current, DateTime other) => current > other ? current : other;
    public static DateTime GetOldest(DateTime current, DateTime other) => current < other ? current : other;
    public static int GetHighest(int current, int other) => current > other ? current : other;
    public static long GetHighest(long current, long other) => current > other ? current : other;
    public static float GetHighest(float current, float other) => current > other ? current : other;

    /// <summary>An empty text says nothing.</summary>
    public static string? GetOther(string? current, string? other) => string.IsNullOrEmpty(other) ? current : other;

    public static void MergeLists<T>(List<T>? current, List<T>? other)
    {
        if (current == null) return;
        foreach (var item in other ?? [])
            if (!current.Contains(item)) current.Add(item);
    }

    public static void MergeOrKeepTrue<TKey>(Dictionary<TKey, bool>? current, Dictionary<TKey, bool>? other) where TKey : notnull
    {
        if (current == null) return;
        foreach (var (key, value) in other ?? [])
            if (value) current[key] = true;
    }

    /// <summary>The chooser gets the local value first.</summary>
    public static void MergeOrKeepCustom<TKey, TValue>(
        Dictionary<TKey, TValue>? current, Dictionary<TKey, TValue>? other, Func<TValue, TValue, TValue> choose) where TKey : notnull
    {
        if (current == null) return;
        foreach (var (key, value) in other ?? [])
            if (value != null) current[key] = current.TryGetValue(key, out var known) ? choose(known, value) : value;
    }

    public static void MergeOrKeepHighest<TKey>(Dictionary<TKey, int>? current, Dictionary<TKey, int>? other) where TKey : notnull => MergeOrKeepCustom(current, other, GetHighest);
    public static void MergeOrKeepHighest<TKey>(Dictionary<TKey, SafeInt>? current, Dictionary<TKey, SafeInt>? other) where TKey : notnull => MergeOrKeepCustom(current, other, (a, b) => a > b ? a : b);
    public static void MergeOrKeepNewest<TKey>(Dictionary<TKey, DateTime>? current, Dictionary<TKey, DateTime>? other) where TKey : notnull => MergeOrKeepCustom(current, other, GetNewest);

    /// <summary>
    /// Amounts. What ends later belongs to a later season and replaces the older with its end; the same season, or none, keeps the larger amount.
    /// What counts in runs stays.
    /// </summary>
    /// <param name="now">In unix milliseconds. What hasn't ended by then is of one season, though its last midnight comes later elsewhere.</param>
    public static void MergeOrKeepHighest<TKey>(
        Dictionary<TKey, ExpirableValue<SafeInt>>? current, Dictionary<TKey, ExpirableValue<SafeInt>>? other, long now) where TKey : notnull
    {
        if (current == null) return;
        foreach (var (key, theirs) in other ?? [])
        {
            if (theirs == null) continue;
            if (!current.TryGetValue(key, out var ours))
            {
                current[key] = ExpirableFactory.Copy(theirs);
                continue;
            }
            var isOneSeason = theirs.ExpirationValue == ours.ExpirationValue || Math.Min(theirs.ExpirationValue, ours.ExpirationValue) > now;
            var endsLater = ours.ExpirationType == ExpirationType.Time && !isOneSeason && theirs.ExpirationValue > ours.ExpirationValue;
            var endsAlike = ours.ExpirationType == ExpirationType.None || ours.ExpirationType == ExpirationType.Time && isOneSeason;
            if (endsLater) (ours.Value, ours.ExpirationValue) = (theirs.Value, theirs.ExpirationValue);
            else if (endsAlike && theirs.Value > ours.Value) ours.Value = theirs.Value;
        }
    }

    /// <summary>The longer of the two, and whatever the chooser takes. It gets the other value first. What is for good stays so.</summary>
    public static void MergeOrKeepLongest<TKey, TValue>(
        Dictionary<TKey, ExpirableValue<TValue>>? current, Dictionary<TKey, ExpirableValue<TValue>>? other, Func<TValue, TValue, TValue> choose) where TKey : notnull
    {
        if (current == null) return;
        foreach (var (key, theirs) in other ?? [])
        {
            if (theirs == null) continue;
            if (!current.TryGetValue(key, out var ours))
            {
                current[key] = theirs;
                continue;
            }
            ours.Value = choose(theirs.Value, ours.Value);
            var lastsLonger = ours.ExpirationType != ExpirationType.None
                && (theirs.ExpirationType == ExpirationType.None || theirs.ExpirationValue > ours.ExpirationValue);
            if (lastsLonger) (ours.ExpirationType, ours.ExpirationValue) = (theirs.ExpirationType, theirs.ExpirationValue);
        }
    }
}
