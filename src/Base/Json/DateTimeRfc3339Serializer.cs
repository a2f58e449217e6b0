using MAVRO.Base.Clocks;

namespace MAVRO.Base.Json;

/// <summary>Dates as an object with one time stamp, where a context asks for it. Otherwise they are plain texts.</summary>
public sealed class DateTimeRfc3339Serializer : JsonCustomSerializer
{
    private const string Member = "rfc3339";

    public override JsonDict Serialize(object value, JsonContext context) => new() { [Member] = DateTimeUtils.ToStringRFC3339((DateTime)value) };

    public override object Deserialize(JsonDict? json, JsonContext context)
    {
        DateTimeUtils.TryParseRFC3339(json?.GetString(Member) ?? "", out var time);
        return time;
    }
}
