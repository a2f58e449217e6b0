using MAVRO.Base.Json;

namespace MAVRO.Profile.Storage;

/// <summary>What a profile file holds: the text of one part of the profile, and how to read it.</summary>
public sealed class ModelStoredData
{
    /// <summary>Of the class that the data was written with.</summary>
    [SerializedAs("version")] public int Version;
    [SerializedAs("data")] public string? Data;
    [SerializedAs("encrypted")] public bool Encrypted;
}
