namespace MAVRO.Run.Revive;

/// <summary>Another chance, and room for it.</summary>
public interface ReviveSystem
{
    /// <summary>Takes away what stands near a place and would hit the character at once.</summary>
    void ClearArea(Vector3 position);
}
