using System.Numerics;

namespace MAVRO.Engine;

/// <summary>A part of the engine that one stage owns, like its physics or its tweens. Made when first asked for.</summary>
public abstract class StagePart
{
    /// <summary>Joins the steps of the frame that this part has work in.</summary>
    protected internal abstract void Attach(Stage stage);

    /// <summary>Everything in world space moves by this much, because the world returns to its origin. Scene objects have moved already.</summary>
    protected internal virtual void ShiftWorld(Vector3 by) { }

    /// <summary>Called when the stage ends.</summary>
    protected internal virtual void Detach() { }
}
