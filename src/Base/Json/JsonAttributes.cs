namespace MAVRO.Base.Json;

/// <summary>Changes how one field is read and written.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class JsonFieldInfoModifierAttribute : Attribute
{
    public abstract void ModifyFieldInfo(JsonFieldInfo info);
}

/// <summary>Names the objects of a class, so that others can refer to them.</summary>
public sealed class JsonKeyAttribute : JsonFieldInfoModifierAttribute
{
    public override void ModifyFieldInfo(JsonFieldInfo info) => info.IsKeyField = true;
}

/// <summary>Stores only the key of the object. The object itself stands elsewhere in the same batch.</summary>
public sealed class JsonSerializeKeyOnlyAttribute : JsonFieldInfoModifierAttribute
{
    public override void ModifyFieldInfo(JsonFieldInfo info) => info.SerializeByKey = true;
}

/// <summary>Writes enumerations by name: the value itself, or the elements and keys of a collection. Reading takes names and numbers anyway.</summary>
public sealed class EnumAsStringAttribute : JsonFieldInfoModifierAttribute
{
    public override void ModifyFieldInfo(JsonFieldInfo info) => info.EnumAsString = true;
}

/// <summary>Leaves the member out where its value is the default.</summary>
public sealed class IgnoreIfDefaultAttribute : JsonFieldInfoModifierAttribute
{
    public override void ModifyFieldInfo(JsonFieldInfo info) => info.IgnoreIfDefault = true;
}

/// <summary>Keeps the value in a file of its own.</summary>
public sealed class SerializeFileAttribute(string serializedFilename) : JsonFieldInfoModifierAttribute
{
    public string SerializedFilename { get; } = serializedFilename;

    public override void ModifyFieldInfo(JsonFieldInfo info) => info.SerializedFileName = SerializedFilename;
}

/// <summary>Cuts a longer text when writing, or refuses it. Reading is never limited.</summary>
public sealed class SerializedSizeLimitAttribute(int size, bool failOnLimit) : JsonFieldInfoModifierAttribute
{
    public int Size { get; } = size;
    public bool FailOnLimit { get; } = failOnLimit;

    public override void ModifyFieldInfo(JsonFieldInfo info) => (info.SizeLimit, info.FailOnSizeLimit) = (Size, FailOnLimit);
}

/// <summary>The name of the member in the document, where it is not that of the field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializedAsAttribute(string serializedAsName) : Attribute
{
    public string SerializedAsName { get; } = serializedAsName;
}

/// <summary>Keeps a public field out of documents.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotSerializedAttribute : Attribute;

/// <summary>Takes a private field into documents.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ForceSerializedAttribute : Attribute;
