using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary>What a clip does to one value.</summary>
[Authored]
public sealed class ClipTrack
{
    /// <summary>What moves, seen from the animated object: <c>hips.Rotation</c>, <c>Panel.Label.Color</c>, <c>Glow.Active</c>, <c>Position</c> of the object itself.</summary>
    public string Of = "";

    /// <summary>Angles in degrees have three numbers, rotations four.</summary>
    public KeyTable Keys = null!;
    public KeyPath Path;

    /// <summary>A bone's track, as model files hold them: straight from key to key.</summary>
    public static ClipTrack Position(string bone, float[] times, Vector3[] values) => new() { Of = bone + ".Position", Keys = KeyTable.Of(times, values), Path = KeyPath.Linear };

    /// <inheritdoc cref="Position"/>
    public static ClipTrack Rotation(string bone, float[] times, Quaternion[] values) => new() { Of = bone + ".Rotation", Keys = KeyTable.Of(times, values), Path = KeyPath.Linear };

    /// <inheritdoc cref="Position"/>
    public static ClipTrack Scale(string bone, float[] times, Vector3[] values) => new() { Of = bone + ".Scale", Keys = KeyTable.Of(times, values), Path = KeyPath.Linear };
}
