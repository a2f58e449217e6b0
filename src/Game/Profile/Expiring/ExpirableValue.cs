using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.Profile.Expiring;

/// <summary>Something the player has for good, until a moment, or for some runs.</summary>
public sealed class ExpirableValue<T>
{
    [SerializedAs("value"), Required] public T Value = default!;

    /// <summary>Unix milliseconds on the player's clock, or the runs left.</summary>
    [SerializedAs("expirationValue"), IgnoreIfDefault] public long ExpirationValue;

    /// <summary>A number, for then files leave it out where nothing ends.</summary>
    [SerializedAs("expirationType"), IgnoreIfDefault] public int StoredType;

    public ExpirationType ExpirationType { get => (ExpirationType)StoredType; set => StoredType = (int)value; }

    public bool IsExpired(long clientUnixTime) => ExpirationType switch
    {
        ExpirationType.Runs => ExpirationValue < 1,
        ExpirationType.Time => clientUnixTime >= ExpirationValue,
        _ => false
    };

    /// <summary>-1 for what never expires.</summary>
    public long RemainingTime(long clientUnixTime) => ExpirationType == ExpirationType.None ? -1 : ExpirationValue - clientUnixTime;

    public override string ToString() => $"{Value} - {ExpirationType} - {ExpirationValue}";
}
