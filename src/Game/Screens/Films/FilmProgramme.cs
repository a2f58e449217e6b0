namespace MAVRO.Screens.Films;

/// <summary>The short films that there are, by the names of their templates.</summary>
public sealed class FilmProgramme : DataAsset
{
    [Authored] public List<string> Films { get; private set; } = [];
}
