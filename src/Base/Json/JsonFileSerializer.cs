namespace MAVRO.Base.Json;

/// <summary>Spreads an object over several files: each field marked with <see cref="SerializeFileAttribute"/> has its own.</summary>
/// <param name="read">Gives the text of a file by name, or null where there is none.</param>
/// <param name="write">Takes the name of a file and its text.</param>
public sealed class JsonFileSerializer(Func<string, string?> read, Action<string, string> write)
{
    public void SerializeToFile(Type type, object? value, string fileName, JsonContext context)
    {
        var json = value == null ? [] : JsonReflectionParser.ReflectionSerialize(AdvancedTypeInfo.Of(type), value, context);
        write(fileName, json.Serialize() ?? throw new JsonSerializationException());
    }

    /// <summary>A missing file gives a new object.</summary>
    public object? DeserializeFromFile(Type type, string fileName, JsonContext context) =>
        JsonReflectionParser.ReflectionDeserialize(type, JsonDict.Deserialize(read(fileName)), context);

    public void SerializeToMultipleFiles(Type type, object value, string fileName, JsonContext? context = null)
    {
        var files = FilesOf(ref context);
        SerializeToFile(type, value, fileName, context);
        for (; files.Count > 0; files.RemoveAt(0))
            SerializeToFile(files[0].Field.Field.FieldType, files[0].Field.GetValue(files[0].SubObject), files[0].Filename, context);
    }

    public object? DeserializeFromMultipleFiles(Type type, string fileName, JsonContext? context = null)
    {
        var files = FilesOf(ref context);
        var root = DeserializeFromFile(type, fileName, context);
        for (; files.Count > 0; files.RemoveAt(0))
            files[0].Field.SetValue(files[0].SubObject, DeserializeFromFile(files[0].Field.Field.FieldType, files[0].Filename, context));
        return root;
    }

    private static List<JsonContext.SubtreeFileReference> FilesOf([System.Diagnostics.CodeAnalysis.NotNull] ref JsonContext? context)
    {
        context ??= new();
        return context.JsonFileReferences ??= [];
    }
}
