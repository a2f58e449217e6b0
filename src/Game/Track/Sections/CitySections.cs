namespace MAVRO.Track.Sections;

/// <summary>How one city plays: its own sections, and those of every city that suit it best.</summary>
public sealed class CitySections : DataAsset
{
    [Authored] public string City { get; private set; } = "";
    [Authored] public SpawnEntry[] Entries { get; private set; } = [];

    /// <summary>Sections of every city that come three times as often here.</summary>
    [Authored] public string[] Often { get; private set; } = [];
}
