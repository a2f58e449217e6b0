/*
 * Turns the time within a clip into one of its pictures and puts that into the bound raw image;
 * other bound objects are ignored.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Presentation.Menus;

/// <summary>Pictures that share the time of their clip.</summary>
public sealed class StoryboardClip : TimelineClip { public Texture[] Frames = []; }

/// <summary>A flip-book in a raw image.</summary>
public sealed class StoryboardTrack : TimelineTrack
{
    protected override void Evaluate(EngineObject? bound, double time)
    {
        if (bound is not RawImage image) return;
        foreach (var clip in Clips)
        {
            if (clip is not StoryboardClip { Frames: { Length: > 0 } frames, Duration: > 0 }) continue;
            // Four frames in a clip of 2 seconds: at 1.2 this gives 2, the third picture. At
            // exactly 2 it gives 4, which Math.Min takes back to 3.
            var frame = (int)(clip.LocalTime(time) * frames.Length / clip.Duration);
            image.Texture = frames[Math.Min(frame, frames.Length - 1)];
        }
    }
}
