namespace MAVRO.Track.Legendaries;

/// <summary>A great sight of a city, far down the track. Distances are along the run.</summary>
[Authored]
public sealed class LegendaryTemplateConfig
{
    [Authored] public SceneObject Template { get; set; } = null!;

    /// <summary>The pause before it comes again, in seconds, lies between these two.</summary>
    [Authored] public int MinimumTimeSec { get; set; }
    [Authored] public int MaximumTimeSec { get; set; }

    /// <summary>It begins to move when the character is nearer than this.</summary>
    [Authored] public int TriggerDistance { get; set; }

    /// <summary>It goes when the character is this far past it.</summary>
    [Authored] public int SeenDistance { get; set; }

    /// <summary>How far ahead it stands when it comes.</summary>
    [Authored] public int VisibleOffset { get; set; } = 1000;
}
