using MAVRO.Analytics.Events;

namespace MAVRO.Analytics.Validation;

/// <summary>Collects the validators of all events that it meets, one for each class and name.</summary>
public sealed class AnalyticsValidator
{
    private readonly Dictionary<Type, Dictionary<string, AnalyticsDataEventValidator>> _eventValidators = [];

    /// <summary>Checks nothing yet: always none.</summary>
    public List<string>? Validate(AnalyticsDataEvent data)
    {
        if (!_eventValidators.TryGetValue(data.GetType(), out var byName)) _eventValidators[data.GetType()] = byName = [];
        if (!byName.ContainsKey(data.Name)) byName[data.Name] = data.GetValidator() ?? new NullAnalyticsDataEventValidator();
        return null;
    }
}
