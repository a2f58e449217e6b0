using MAVRO.Engine.Animation;
using GltfAnimation = SharpGLTF.Schema2.Animation;

namespace MAVRO.Engine.Drawing;

/// <summary>Reads a clip of a model file. It finds its bones by name, so it fits every rig that has them.</summary>
internal static class ModelClip
{
    public static AnimationClip Read(GltfAnimation from)
    {
        var clip = new AnimationClip { Length = from.Duration, Loops = true };
        foreach (var channel in from.Channels)
        {
            var bone = channel.TargetNode.Name;
            if (channel.GetTranslationSampler() is { } moves) Add(clip, moves.GetLinearKeys(), ModelSpace.Point, (times, values) => ClipTrack.Position(bone, times, values));
            if (channel.GetRotationSampler() is { } turns) Add(clip, turns.GetLinearKeys(), ModelSpace.Turn, (times, values) => ClipTrack.Rotation(bone, times, values));
            if (channel.GetScaleSampler() is { } scales) Add(clip, scales.GetLinearKeys(), scale => scale, (times, values) => ClipTrack.Scale(bone, times, values));
        }
        return clip;
    }

    /// <summary>Only what ends as it began goes round.</summary>
    private static void Add<T>(AnimationClip clip, IEnumerable<(float Time, T Value)> keys, Func<T, T> convert, Func<float[], T[], ClipTrack> make)
    {
        var all = keys.ToArray();
        if (all.Length == 0) return;
        clip.Loops &= Equals(all[0].Value, all[^1].Value);
        clip.Tracks.Add(make([.. all.Select(key => key.Time)], [.. all.Select(key => convert(key.Value))]));
    }
}
