using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.Rankings;

/// <summary>The faces of couriers, for players who show none of their own. They are loaded with the screen: a run must not wait for a face.</summary>
public sealed class PlayerFaces : DataAsset
{
    [Authored] public Sprite[] Others { get; private set; } = [];

    /// <summary>Those that nobody gets but their owner.</summary>
    [Authored] public Sprite[] Own { get; private set; } = [];
}
