namespace MAVRO.Engine.Authoring;

/// <summary>A record whose authored fields are not all that it is made of.</summary>
public interface IStoredRecord
{
    /// <summary>A copy is about to read the fields.</summary>
    void OnBeforeSerialize() { }

    /// <summary>Content has filled them, or this is the copy.</summary>
    void OnAfterDeserialize();
}
