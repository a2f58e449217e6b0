namespace MAVRO.Engine.Animation;

/// <summary>Puts objects into the pose of a clip, without any player.</summary>
public static class Posing
{
    /// <summary>What the clip doesn't move stays.</summary>
    /// <param name="seconds">In the clip.</param>
    public static void Pose(this SceneObject top, AnimationClip clip, float seconds) => Show(new(top, restores: false), clip, seconds);

    internal static void Show(PoseMixer mixer, AnimationClip clip, float seconds)
    {
        var bound = mixer.Take(clip);
        mixer.Bind(); // before the first layer begins
        mixer.Begin();
        mixer.BeginLayer(0);
        mixer.Add(bound, seconds, 1);
        mixer.EndLayer(1);
        mixer.Apply();
    }
}
