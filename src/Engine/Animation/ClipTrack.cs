using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary>What a clip does to one value.</summary>
[Authored]
public sealed class ClipTrack
{
    /// <summary>What moves, seen from the animated object: <c>hips.Rotation</c>, <c>Panel.Label.Color</c>, <c>Glow.Active</c>, <c>Face.Shapes.blink</c>, <c>Position</c> of the object itself.</summary>
    public string Of = "";

    /// <summary>For a rotation, three numbers are angles in degrees.</summary>
    public KeyTable Keys;
    public KeyPath Path;

    /// <summary>One set of clips serves many skeletons, and not all have all bones.</summary>
    [NonSerialized] internal bool MayMiss;

    /// <summary>A bone's track, as model files hold them: straight from key to key.</summary>
    public static ClipTrack Position(string bone, float[] times, Vector3[] values) => OfBone(bone + ".Position", KeyTable.Of(times, values));

    /// <inheritdoc cref="Position"/>
    public static ClipTrack Rotation(string bone, float[] times, Quaternion[] values) => OfBone(bone + ".Rotation", KeyTable.Of(times, values));

    /// <inheritdoc cref="Position"/>
    public static ClipTrack Scale(string bone, float[] times, Vector3[] values) => OfBone(bone + ".Scale", KeyTable.Of(times, values));

    private static ClipTrack OfBone(string value, KeyTable keys) => new() { Of = value, Keys = keys, Path = KeyPath.Linear, MayMiss = true };
}
