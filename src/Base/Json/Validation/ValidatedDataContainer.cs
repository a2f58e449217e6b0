using MAVRO.Base.Reflection;

namespace MAVRO.Base.Json.Validation;

/// <summary>Tells tools which data asset holds the data of which class.</summary>
public sealed class ValidatedDataContainer : DataAsset
{
    [Authored] public List<ValidatedData> DataSources = [];
}

[Authored]
public sealed class ValidatedData
{
    public SerializableSystemType DataType = new();
    public string DataAssetName = "";
}
