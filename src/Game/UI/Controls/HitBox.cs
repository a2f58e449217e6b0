using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Takes pointers over its rectangle and draws nothing.</summary>
public sealed class HitBox : Graphic
{
    protected override void Fill(FlatShape shape) { }
}
