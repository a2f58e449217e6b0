using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary>The bones of a model as objects below this one, so that clips, props and code all reach them in the same way. Bones that the template doesn't hold are made here, at rest.</summary>
public sealed class Rig : Component
{
    [Authored] private Skeleton _skeleton;
    private Transform[] _bones = [];
    private Matrix4x4[] _pose = [];

    /// <summary>A new one finds the bones it shares with the old one and puts all to rest. Animators that have played already want an <see cref="Animator.Rebind"/> then.</summary>
    public Skeleton Skeleton
    {
        get => _skeleton;
        set
        {
            if (_skeleton == value) return;
            _skeleton = value;
            Build();
            for (var i = 0; i < _bones.Length; i++) Rest(_bones[i], value.Bones[i]);
        }
    }

    /// <summary>In the order of the skeleton.</summary>
    public ReadOnlySpan<Transform> Bones
    {
        get
        {
            if (_bones.Length == 0) OnCreated(); // asked before it woke
            return _bones;
        }
    }

    /// <summary>From each bone to this object, as the bones stand now. Valid until the next call: a renderer asks once before it draws.</summary>
    public ReadOnlySpan<Matrix4x4> Pose()
    {
        var bones = Bones;
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = bones[i];
            var local = Matrix4x4.CreateFromQuaternion(bone.LocalRotation);
            var (scale, position) = (bone.LocalScale, bone.LocalPosition);
            (local.M11, local.M12, local.M13) = (local.M11 * scale.X, local.M12 * scale.X, local.M13 * scale.X);
            (local.M21, local.M22, local.M23) = (local.M21 * scale.Y, local.M22 * scale.Y, local.M23 * scale.Y);
            (local.M31, local.M32, local.M33) = (local.M31 * scale.Z, local.M32 * scale.Z, local.M33 * scale.Z);
            (local.M41, local.M42, local.M43) = (position.X, position.Y, position.Z);
            var parent = Skeleton.Bones[i].Parent;
            _pose[i] = parent < 0 ? local : local * _pose[parent];
        }
        return _pose;
    }

    protected internal override void OnCreated()
    {
        if (Skeleton.IsAlive()) Build(); // added by code, it gets its skeleton next
    }

    private void Build()
    {
        var bones = new Transform[Skeleton.Bones.Count];
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = Skeleton.Bones[i];
            var parent = bone.Parent < 0 ? SceneObject : bones[bone.Parent].SceneObject;
            bones[i] = ChildOf(parent, bone.Name) ?? Make(bone, parent);
        }
        (_bones, _pose) = (bones, new Matrix4x4[bones.Length]);
    }

    private static Transform? ChildOf(SceneObject parent, string name)
    {
        foreach (var child in parent.Children)
            if (child.Name == name) return child.Transform;
        return null;
    }

    private static Transform Make(Bone bone, SceneObject parent)
    {
        var made = new SceneObject(bone.Name, parent) { Layer = parent.Layer }.Transform;
        Rest(made, bone);
        return made;
    }

    private static void Rest(Transform transform, in Bone bone) => (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (bone.Position, bone.Rotation, bone.Scale);
}
