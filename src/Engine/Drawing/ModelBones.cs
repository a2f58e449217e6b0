using SharpGLTF.Schema2;

namespace MAVRO.Engine.Drawing;

/// <summary>Finds the bones of a model file: every joint, and what they hang on.</summary>
internal static class ModelBones
{
    /// <summary>Parents before children, siblings as drawn.</summary>
    public static List<Node> Of(ModelRoot root)
    {
        var wanted = new HashSet<Node>();
        foreach (var skin in root.LogicalSkins)
            foreach (var joint in skin.Joints)
                for (var node = joint; node != null && wanted.Add(node);) node = node.VisualParent;
        var sorted = new List<Node>();
        foreach (var node in root.LogicalNodes)
            if (node.VisualParent == null) Add(node, wanted, sorted);
        return sorted;
    }

    private static void Add(Node node, HashSet<Node> wanted, List<Node> sorted)
    {
        if (!wanted.Contains(node)) return;
        sorted.Add(node);
        foreach (var child in node.VisualChildren) Add(child, wanted, sorted);
    }
}
