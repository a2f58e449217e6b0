namespace MAVRO.Engine.UI;

/// <summary>Fades everything on and below its object, and can shield it from pointers.</summary>
public sealed class CanvasGroup : Component
{
    [Authored] public float Alpha { get; set; } = 1;

    /// <summary>Off: pointers find what lies behind.</summary>
    [Authored] public bool TakesPointers { get; set; } = true;
}
