namespace MAVRO.Engine.Physics;

/// <summary>A component that wants to know who is inside the trigger on its object. Both calls come once for each visit, at any speed, before the updates of a frame.</summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other);

    /// <summary>Not called when either of the two was switched off or destroyed.</summary>
    void OnTriggerExit(Collider other) { }
}
