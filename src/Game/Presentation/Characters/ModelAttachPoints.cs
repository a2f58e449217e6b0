/*
 * Looks up transforms on a model by the kind of place, searching an authored list from the front,
 * and warns when a given kind isn't there.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Presentation.Characters;

[Authored]
public sealed class ModelAttachPoint
{
    public ModelAttachPointType Type;
    public Transform Transform;
}

/// <summary>The places of a model where props and effects go.</summary>
public sealed class ModelAttachPoints : Component
{
    [Authored] private ModelAttachPoint[] _attachPoints = [];

    public Transform? GetAttachPoint(ModelAttachPointType? type)
    {
        if (type is null) return null;
        // The first match wins when two points share a type; GetAttachPoints returns both.
        foreach (var point in _attachPoints)
            if (point.Type == type) return point.Transform;
        EngineLog.Warning($"Failed to find attachpoint for type \"{type.Name}\"");
        return null;
    }

    public List<Transform> GetAttachPoints(ModelAttachPointType? type)
    {
        // A new list for each call, empty rather than null when nothing fits.
        var found = new List<Transform>();
        if (type is null) return found;
        foreach (var point in _attachPoints)
            if (point.Type == type) found.Add(point.Transform);
        if (found.Count == 0) EngineLog.Warning($"Failed to find attachpoints for type '{type.Name}'");
        return found;
    }
}
