using System.Globalization;
using System.Numerics;

namespace MAVRO.Engine.Animation;

/// <summary><c>&lt;Bones Of="models/pellor.glb" /&gt;</c> in a template stands for the objects of that skeleton, so that content can name them and hang things on them with <c>In="at_hand_R"</c>.</summary>
public sealed class BoneNotation(ContentLibrary content)
{
    public ContentNode Expand(ContentNode node)
    {
        var skeleton = content.Get<Skeleton>((node["Of"] ?? throw node.Mistake("Bones needs to know whose: write Of=\"models/pellor.glb\"")) + "#skeleton");
        var made = new ContentNode[skeleton.Bones.Count];
        for (var i = 0; i < made.Length; i++)
        {
            var bone = skeleton.Bones[i];
            made[i] = new("Object", node.File, node.Line);
            made[i].Fields.Add(("Name", bone.Name, node.Line));
            Write(made[i], "Position", bone.Position, Vector3.Zero);
            Write(made[i], "Rotation", Rotation.ToAngles(bone.Rotation), Vector3.Zero);
            Write(made[i], "Scale", bone.Scale, Vector3.One);
            if (bone.Parent >= 0) made[bone.Parent].Children.Add(made[i]);
            else if (i > 0) throw node.Mistake($"{node["Of"]} has several skeletons");
        }
        made[0].Children.AddRange(node.Children);
        return made[0];
    }

    private static void Write(ContentNode bone, string field, Vector3 value, Vector3 usual)
    {
        if (value != usual) bone.Fields.Add((field, string.Create(CultureInfo.InvariantCulture, $"{value.X} {value.Y} {value.Z}"), bone.Line));
    }
}
