/*
 * Looks a name up once in the table of Layers and keeps its index.
 */
namespace MAVRO.Track.World;

/// <summary>One layer, by its name.</summary>
public readonly struct Layer(string name)
{
    private readonly int _layer = Layers.IndexOf(name);
    private readonly string _layerName = name;

    public int Value => _layer;
    /// <summary>
    /// Ground has index 12, so its mask is 4096.
    /// </summary>
    public int Mask => 1 << (_layer & 31);

    public static implicit operator LayerId(Layer layer) => new(layer.Value);
    public override string ToString() => _layerName;
}
