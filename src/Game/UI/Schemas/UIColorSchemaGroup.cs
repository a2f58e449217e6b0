/*
 * Holds the colour schemas of one class in two authored lists, ordinary and default, and finds
 * them by ID without regard to case. The untyped base lets callers treat groups of different
 * schema classes alike; the generic class does the work, and the sealed classes only fix its T.
 * GetSchema reads a dictionary built from both lists on first use, and AddSchema keeps lists and
 * dictionary in step after that.
 */
using MAVRO.Base.Logging;

namespace MAVRO.UI.Schemas;

/// <summary>All schemas of one kind.</summary>
public abstract class UIColorSchemaGroup : DataAsset
{
    public abstract Type GetSchemaType();
    public abstract Type GetGroupType();
    public abstract UIColorSchema? GetSchema(string id);
    public abstract UIColorSchema? GetDefaultSchema(string id);
    public abstract string[] GetAllSchemaIDs();
    public abstract void AddSchema(UIColorSchema schema, bool asDefault);
}

/// <inheritdoc/>
public abstract class UIColorSchemaGroup<T> : UIColorSchemaGroup where T : UIColorSchema
{
    [Authored] private T[] _schemas = [], _defaultSchemas = [];

    /// <summary>
    /// Null until the first GetSchema. While it is null AddSchema touches only the lists, because
    /// the later build reads them anyway.
    /// </summary>
    private Dictionary<string, T>? _map;

    public override Type GetSchemaType() => typeof(T);
    public override Type GetGroupType() => GetType();

    /// <summary>Two schemas of one id are a mistake of the author: the first look-up throws.</summary>
    public override UIColorSchema? GetSchema(string id)
    {
        _map ??= _schemas.Concat(_defaultSchemas).ToDictionary(schema => schema.ID, StringComparer.OrdinalIgnoreCase);
        return _map.GetValueOrDefault(id);
    }

    /// <summary>
    /// Reads the default list alone and takes the first match, so a double ID does not throw here.
    /// </summary>
    public override UIColorSchema? GetDefaultSchema(string id) => Array.Find(_defaultSchemas, schema => schema.ID.Equals(id, StringComparison.OrdinalIgnoreCase));

    public override string[] GetAllSchemaIDs() => [.. _defaultSchemas.Concat(_schemas).Select(schema => schema.ID).Distinct()];

    public override void AddSchema(UIColorSchema schema, bool asDefault)
    {
        if (schema is not T added)
        {
            EngineLog.Error("Trying to add a schema of the wrong type. Should be T instead of " + schema.GetType().Name);
            return;
        }
        if (asDefault) _defaultSchemas = [.. _defaultSchemas, added];
        else _schemas = [.. _schemas, added];
        // Once the map exists, the newcomer takes over its ID there, even from a schema that was
        // authored.
        if (_map != null) _map[schema.ID] = added;
    }
}

public sealed class CalendarWidgetColorSchemaGroup : UIColorSchemaGroup<CalendarWidgetColorSchema>;
public sealed class ModularBackgroundColorSchemaGroup : UIColorSchemaGroup<ModularBackgroundColorSchema>;
public sealed class ChallengeWidgetColorSchemaGroup : UIColorSchemaGroup<ChallengeWidgetColorSchema>;
public sealed class CurrencySaleWidgetColorSchemaGroup : UIColorSchemaGroup<CurrencySaleWidgetColorSchema>;
public sealed class PromotionWidgetColorSchemaGroup : UIColorSchemaGroup<PromotionMixedContentWidgetColorSchema>;
public sealed class PromotionWidgetSingleItemColorSchemaGroup : UIColorSchemaGroup<PromotionSingleItemWidgetColorSchema>;
