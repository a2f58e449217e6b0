using System.Numerics;

namespace MAVRO.Engine.UI.Pointers;

// A graphic that a pointer meets passes what happens to the nearest enabled component on or above it that has the matching interface.

public interface IPointerDown { void OnPointerDown(PointerData pointer); }

/// <summary>Comes wherever the pointer is let go, if it went down here.</summary>
public interface IPointerUp { void OnPointerUp(PointerData pointer); }

/// <summary>Went down and up here, without dragging anything else.</summary>
public interface IPointerClick { void OnPointerClick(PointerData pointer); }

/// <summary>Enter comes before down, also for a finger, which leaves after up.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerData pointer);
    void OnPointerLeave(PointerData pointer);
}

/// <summary>Moves that start here belong to it until the pointer is let go.</summary>
public interface IDragHandler
{
    void OnDragBegin(PointerData pointer);
    void OnDrag(PointerData pointer);
    void OnDragEnd(PointerData pointer);
}

public interface IWheelHandler { void OnWheel(Vector2 notches); }
