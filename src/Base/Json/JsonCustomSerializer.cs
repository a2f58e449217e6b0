namespace MAVRO.Base.Json;

/// <summary>Reads and writes the values of a type in a form of its own. Override the pair for objects or the one for lists.</summary>
public abstract class JsonCustomSerializer
{
    public virtual object? Deserialize(JsonDict? json, JsonContext context) => throw new NotImplementedException();
    public virtual JsonDict? Serialize(object value, JsonContext context) => throw new NotImplementedException();
    public virtual object? DeserializeList(JsonList? json, JsonContext context) => throw new NotImplementedException();
    public virtual JsonList? SerializeList(object value, JsonContext context) => throw new NotImplementedException();
}

/// <summary>The custom serializers of a batch, each for exactly one type.</summary>
public sealed class JsonCustomSerializerCollection
{
    private readonly Dictionary<Type, JsonCustomSerializer> _customSerializers = [];

    public int CustomSerializerCount => _customSerializers.Count;

    public void AddSerializer(Type type, JsonCustomSerializer serializer) => _customSerializers[type] = serializer;
    public bool HasSerializer(Type type) => _customSerializers.ContainsKey(type);

    public object? Deserialize(Type type, JsonDict? json, JsonContext context) => _customSerializers[type].Deserialize(json, context);
    public JsonDict? Serialize(Type type, object value, JsonContext context) => _customSerializers[type].Serialize(value, context);
    public object? DeserializeList(Type type, JsonList? json, JsonContext context) => _customSerializers[type].DeserializeList(json, context);
    public JsonList? SerializeList(Type type, object value, JsonContext context) => _customSerializers[type].SerializeList(value, context);

    public JsonCustomSerializerCollection Duplicate()
    {
        var copy = new JsonCustomSerializerCollection();
        foreach (var (type, serializer) in _customSerializers) copy.AddSerializer(type, serializer);
        return copy;
    }
}
