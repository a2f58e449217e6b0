namespace MAVRO.Base.Configuration;

/// <summary>Marks a class whose public fields and properties can be set by files.</summary>
/// <param name="id">Names the files. Without one the name of the class does.</param>
[AttributeUsage(AttributeTargets.Class)]
public abstract class SettingsBaseAttribute(string? id = null) : Attribute
{
    public string? ID { get; } = id;
}

/// <inheritdoc/>
public sealed class SettingsAttribute(string? id = null) : SettingsBaseAttribute(id);

/// <summary>How tools for editing show a settings class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SettingsPresentationAttribute(string title, string description) : Attribute
{
    public string Title { get; } = title;
    public string Description { get; } = description;
}

/// <summary>Settings that take over values of a file by rules of their own.</summary>
public interface ISettingsMergable<in T>
{
    void MergeSettings(T other);
}
