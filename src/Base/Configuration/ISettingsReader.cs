namespace MAVRO.Base.Configuration;

/// <summary>One place where settings files may lie.</summary>
public interface ISettingsReader
{
    bool HasContainer<T>();

    /// <summary>Sets the values that the file names. Where it cannot be used, nothing changes and the log says why.</summary>
    bool ReadSafe<T>(T settings) where T : class;
}

public interface ISettingsSerializer
{
    /// <summary>Sets the values that the text names: all of them, or none and an exception.</summary>
    void Deserialize<T>(Stream text, T settings) where T : class;
}
