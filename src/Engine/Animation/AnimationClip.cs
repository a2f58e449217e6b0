namespace MAVRO.Engine.Animation;

/// <summary>A piece of movement that any fitting tree of objects can play: a gesture of a skeleton, or a panel sliding in. Model files hold theirs by name, as in <c>models/clips_long.glb#run</c>.</summary>
public sealed class AnimationClip : DataAsset
{
    /// <summary>In seconds. Unless written, the last key or event ends the clip.</summary>
    [Authored] public float Length { get; set; }

    /// <summary>Starts over at its end.</summary>
    [Authored] public bool Loops { get; set; }

    /// <summary>Frames a second it was drawn with. It plays smoothly in between.</summary>
    [Authored] public float FrameRate { get; set; } = 30;

    [Authored] public List<ClipTrack> Tracks { get; private set; } = [];
}
