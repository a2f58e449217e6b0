/*
 * Builds ExpirableValue entries so that the kind of ending and its number always fit together,
 * with every factory method going through From. The migrator utilities use Permanent to wrap whole
 * collections from older files.
 */
namespace MAVRO.Profile.Expiring;

public static class ExpirableFactory
{
    public static ExpirableValue<T> From<T>(T value, ExpirationType expirationType, long expirationValue) =>
        new() { Value = value, ExpirationType = expirationType, ExpirationValue = expirationValue };

    /// <summary>The value itself is shared.</summary>
    public static ExpirableValue<T> Copy<T>(ExpirableValue<T> other) => From(other.Value, other.ExpirationType, other.ExpirationValue);

    public static ExpirableValue<T> Permanent<T>(T value) => From(value, ExpirationType.None, 0);

    /// <param name="endTime">Unix milliseconds on the player's clock.</param>
    public static ExpirableValue<T> Time<T>(T value, long endTime) => From(value, ExpirationType.Time, endTime);

    /// <summary>
    /// The number is the count of runs left; the value has expired once it falls below 1.
    /// </summary>
    public static ExpirableValue<T> Runs<T>(T value, int runs) => From(value, ExpirationType.Runs, runs);
}

/// <summary>Lifts what older files held without an end.</summary>
public static class ExpirableMigratorUtils
{
    /// <summary>
    /// Null gives an empty dictionary. The dictionary is new, but the values in it are the same
    /// objects.
    /// </summary>
    public static Dictionary<string, ExpirableValue<T>> ToGenericExpirableDictionary<T>(IDictionary<string, T>? values) =>
        values?.ToDictionary(entry => entry.Key, entry => ExpirableFactory.Permanent(entry.Value)) ?? [];

    public static List<ExpirableValue<T>> ToGenericExpirableList<T>(IEnumerable<T>? values) => values?.Select(ExpirableFactory.Permanent).ToList() ?? [];
}
