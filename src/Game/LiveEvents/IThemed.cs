namespace MAVRO.LiveEvents;

/// <summary>What comes again and again is written once, as a theme. Each time says only what is different.</summary>
public interface IThemed
{
    string? Theme { get; }
}
