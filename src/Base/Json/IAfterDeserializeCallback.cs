namespace MAVRO.Base.Json;

/// <summary>Hears when the whole document is read and all references are in place.</summary>
public interface IAfterDeserializeCallback
{
    void AfterDeserialize();
}
