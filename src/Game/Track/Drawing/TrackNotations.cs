/*
 * Registers the expanders for Chunk, Sections and CityStreets in a content library, and supplies
 * two chainable helpers for building the nodes.
 */
using MAVRO.Engine.Authoring;

namespace MAVRO.Track.Drawing;

/// <summary>The short forms in which authors write the track.</summary>
public static class TrackNotations
{
    public static void Join(ContentLibrary content)
    {
        content.Notations["Chunk"] = new ChunkDrawing(content).Expand;
        content.Notations["Sections"] = SectionList.Expand;
        content.Notations["CityStreets"] = SectionList.ExpandCity;
    }

    /// <summary>
    /// Changes the node itself and returns it. A field is appended even if one of that name exists.
    /// </summary>
    internal static ContentNode With(this ContentNode node, string field, string text)
    {
        node.Fields.Add((field, text, node.Line));
        return node;
    }

    internal static ContentNode Holding(this ContentNode node, ContentNode child)
    {
        node.Children.Add(child);
        return node;
    }
}
