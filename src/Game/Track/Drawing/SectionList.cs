/*
 * Rewrites an authored list node into the node of a WeightedScheduler or a CitySections. Expand
 * and ExpandCity build the outer node and pass it to AddEntries, which walks the list's children
 * and has SectionOf turn each into the config node its kind calls for. A section ends up under a
 * duty node, in Entries, in both or in neither, depending on its Name and Weight. A mistake in the
 * list is thrown at once, so no half-built node is returned.
 */
using MAVRO.Engine.Authoring;
using MAVRO.Track.Sections;

namespace MAVRO.Track.Drawing;

/// <summary>Turns a list of sections, a line each, into a scheduler with all that it needs, or into what a city adds to it.</summary>
public static class SectionList
{
    /// <summary>
    /// Maps the kind an author writes to the config class it becomes and to the field of that class
    /// which takes its parts.
    /// </summary>
    private static readonly Dictionary<string, (string Class, string Field)> _kinds = new()
    {
        ["Sequence"] = (nameof(SectionSequentialConfig), "Chunks"),
        ["Deck"] = (nameof(SectionDeckConfig), "DeckChunks"),
        ["OneOf"] = (nameof(SectionRandomOneConfig), "Chunks"),
        ["Alternating"] = (nameof(SectionAlternatingOneConfig), "Chunks"),
        ["Composite"] = (nameof(SectionCompositeConfig), "Sections"),
    };

    /// <summary>
    /// Fields of the list whose value is the Name of one of its sections: Intro set to Start puts
    /// the section named Start under an IntroSection node.
    /// </summary>
    private static readonly string[] _duties = ["Intro", "Tutorial", "Fallback", "JetpackLanding", "HeadstartLanding"];
    /// <summary>
    /// These belong to the SpawnEntry around a section, so they are copied there and not into the
    /// section's own node.
    /// </summary>
    private static readonly string[] _ofEntry = ["Weight", "MinimumZ", "MaximumZ"];

    public static ContentNode Expand(ContentNode list)
    {
        var scheduler = new ContentNode(nameof(WeightedScheduler), list.File, list.Line)
            .With("MinimumRepeatDistance", list["MinimumRepeatDistance"] ?? "1900").With("Cities", list["Cities"] ?? "");
        AddEntries(scheduler, list);
        return scheduler;
    }

    public static ContentNode ExpandCity(ContentNode list)
    {
        var name = list["Of"] ?? throw list.Mistake("CityStreets needs its city: Of");
        var city = new ContentNode(nameof(CitySections), list.File, list.Line).With("City", name).With("Often", list["Often"] ?? "");
        AddEntries(city, list);
        return city;
    }

    private static void AddEntries(ContentNode into, ContentNode list)
    {
        var entries = new ContentNode("Entries", list.File, list.Line);
        foreach (var section in list.Children)
        {
            var edges = section["Edges"] ?? list["Edges"] ?? throw list.Mistake($"{list.Name} needs its Edges: what stands on the left and on the right");
            var made = SectionOf(section, edges);
            // A section without a Name has already failed in SectionOf, so a duty the list leaves
            // out can't match it as null to null. The same node goes under each duty and into the
            // entry, so a later change to it shows in all of them.
            foreach (var duty in _duties)
                if (list[duty] == section["Name"]) into.Children.Add(new ContentNode(duty + "Section", list.File, section.Line).Holding(made));
            // Without a Weight a section serves its duties only and gets no entry.
            if (section["Weight"] == null) continue;
            var entry = new ContentNode(nameof(SpawnEntry), list.File, section.Line).Holding(new ContentNode("Section", list.File, section.Line).Holding(made));
            entry.Fields.AddRange(section.Fields.Where(field => _ofEntry.Contains(field.Name)));
            entries.Children.Add(entry);
        }
        into.Children.Add(entries);
    }

    private static ContentNode SectionOf(ContentNode section, string edges)
    {
        if (!_kinds.TryGetValue(section.Name, out var kind))
            throw section.Mistake($"there is no section '{section.Name}': choose from {string.Join(", ", _kinds.Keys)}");
        // The parts "a b" become "#a, #b" in a Composite and "track/a, track/b" in any other kind.
        var folder = section.Name == "Composite" ? "#" : "track/";
        var parts = section.Text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(part => folder + part);
        var constraints = new ContentNode("Constraints", section.File, section.Line);
        foreach (var pair in edges.Split(',', StringSplitOptions.TrimEntries))
        {
            // "houses harbour" gives city/sides#houses_left and city/sides#harbour_right. The
            // split is on each single space, so two spaces between the words make three pieces and
            // are refused, as is an empty pair.
            var sides = pair.Split(' ');
            if (sides.Length != 2) throw section.Mistake($"'{pair}' should be what stands on the left and what on the right, like: houses harbour");
            constraints.Children.Add(new ContentNode("ConstraintPair", section.File, section.Line)
                .With("Left", $"city/sides#{sides[0]}_left").With("Right", $"city/sides#{sides[1]}_right"));
        }
        var name = section["Name"] ?? throw section.Mistake("a section needs a Name");
        return new ContentNode(kind.Class, section.File, section.Line).With("Name", name).With(kind.Field, string.Join(", ", parts)).Holding(constraints);
    }
}
