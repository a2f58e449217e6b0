namespace MAVRO.Track.Themes;

/// <summary>The light and the air of a city at another time of day.</summary>
[Authored]
public sealed class ThemeHour
{
    [Authored] public string Name { get; set; } = "";
    [Authored] public Color FogColor { get; set; } = Color.White;

    /// <summary>Overhead. At the horizon the sky has the colour of the fog.</summary>
    [Authored] public Color SkyColor { get; set; } = Color.White;
    [Authored] public float LightDirect { get; set; } = 1;
    [Authored] public float LightAmbient { get; set; } = 1;

    /// <summary>Towards the sun.</summary>
    [Authored] public Vector3 LightDirection { get; set; } = Vector3.UnitY;
    [Authored] public Color LightColor { get; set; } = Color.White;
    [Authored] public Color TrainLight { get; set; } = Color.White;

    /// <summary>Who is out now carries a light.</summary>
    [Authored] public bool IsNight { get; set; }
}
