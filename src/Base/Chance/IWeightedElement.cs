namespace MAVRO.Base.Chance;

/// <summary>Something that a weighted choice can pick.</summary>
public interface IWeightedElement
{
    int Weight { get; }
}
