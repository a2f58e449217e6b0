using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary>A bone where it rests, seen from its parent.</summary>
public readonly record struct Bone(string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale);

/// <summary>The bones of a model, parents before children; a bone without a parent has parent -1. The part "skeleton" of a model file.</summary>
public sealed class Skeleton(Bone[] bones) : DataAsset
{
    public IReadOnlyList<Bone> Bones => bones;

    public int IndexOf(string name) => Array.FindIndex(bones, bone => bone.Name == name);
}
