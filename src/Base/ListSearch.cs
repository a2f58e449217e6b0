namespace MAVRO.Base;

/// <summary>Searches that allocate nothing: what is looked for is handed to a static lambda, not captured by it.</summary>
public static class ListSearch
{
    /// <summary>The first that matches, or the default: <c>powers.Find(id, static (power, id) => power.PowerId == id)</c></summary>
    public static T? Find<T, TWanted>(this List<T> all, TWanted wanted, Func<T, TWanted, bool> matches)
    {
        foreach (var one in all)
            if (matches(one, wanted)) return one;
        return default;
    }
}
