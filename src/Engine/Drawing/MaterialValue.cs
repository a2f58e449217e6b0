using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>A value that a shader reads by name, as content writes it: a number is the first of the four.</summary>
[Authored]
public sealed class MaterialValue
{
    public string Name = "";
    public Vector4 Value;
}
