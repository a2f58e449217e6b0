/*
 * Prints clock time, clip name and volume when a source's play position falls below the one kept
 * from the last frame.
 */
using System.Globalization;
using MAVRO.Engine.Sound;

namespace MAVRO.Pilot;

/// <summary>Says what begins to sound, and when.</summary>
internal sealed class Ear(Stage stage)
{
    private readonly Dictionary<AudioSource, float> _times = [];

    /// <summary>Once a frame.</summary>
    public void Listen()
    {
        foreach (var source in stage.Root.GetAllBelow<AudioSource>())
        {
            var time = source is { IsPlaying: true, Volume: > 0 } ? source.Time : float.MaxValue;
            // Silence counts as the largest time, so a start is a step back too; a loop that wraps
            // from 9.9 to 0.1 is passed over.
            if (time < _times.GetValueOrDefault(source, float.MaxValue) && !(source.Loop && _times.GetValueOrDefault(source, float.MaxValue) < float.MaxValue))
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{stage.Clock.UnscaledTime,7:0.00} {source.Clip!.Name} {source.Volume:0.00}"));
            _times[source] = time;
        }
    }
}
