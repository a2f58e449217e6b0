using MAVRO.Content.Visuals;

namespace MAVRO.UI.Schemas;

/// <summary>All groups of schemas.</summary>
public sealed class UIColorSchemaCollection : DataAsset
{
    [Authored] private List<UIColorSchemaGroup> _groups = [];

    private Dictionary<Type, UIColorSchemaGroup>? _map;

    public UIColorSchema? Get(string id, Type kind)
    {
        _map ??= _groups.ToDictionary(group => group.GetSchemaType());
        return _map.GetValueOrDefault(kind)?.GetSchema(id);
    }

    public T? Get<T>(string id) where T : UIColorSchema => Get(id, typeof(T)) as T;

    /// <param name="kind">The class of the schemas, or of their group.</param>
    public string[] GetGroupSchemas(Type kind) => Find(kind)?.GetAllSchemaIDs() ?? [];

    public string[] GetGroupSchemas<T>() => GetGroupSchemas(typeof(T));
    public T? GetGroup<T>() where T : UIColorSchemaGroup => Find(typeof(T)) as T;
    public string[] GetAllSchemaIDs() => [.. _groups.SelectMany(group => group.GetAllSchemaIDs())];

    private UIColorSchemaGroup? Find(Type kind) => _map?.GetValueOrDefault(kind) ?? _groups.Find(group => group.GetSchemaType() == kind || group.GetGroupType() == kind);
}

/// <summary>Gives widgets their colours: one on the root of all screens. Ids may name those of the present season.</summary>
public sealed class UIColorSchemaProvider : Component
{
    [Authored] private UIColorSchemaCollection? _schemas;

    public void SetSchemas(UIColorSchemaCollection schemas) => _schemas = schemas;

    public T? Get<T>(string id) where T : UIColorSchema => _schemas?.Get<T>(SeasonLook.FillTheme(id));
    public UIColorSchema? Get(string id, Type kind) => _schemas?.Get(SeasonLook.FillTheme(id), kind);
    public string[] GetAllSchemaIDs() => _schemas?.GetAllSchemaIDs() ?? [];
    public string[] GetGroupSchemas<T>() => _schemas?.GetGroupSchemas<T>() ?? [];
}

/// <summary>Tells editing tools that a text is the id of a schema.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ColorSchemaIdAttribute(Type schemaType) : Attribute
{
    public Type SchemaType => schemaType;
}
