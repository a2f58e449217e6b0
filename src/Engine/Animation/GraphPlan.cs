using System.Collections.Immutable;
using System.Globalization;

namespace MAVRO.Engine.Animation;

/// <summary>A graph with all its names looked up, shared by all who play it.</summary>
internal sealed class GraphPlan
{
    private readonly Dictionary<int, int> _places = [];

    public GraphPlan(AnimatorGraph graph)
    {
        Parameters =
        [
            .. Read(graph.Triggers, ParameterKind.Trigger),
            .. Read(graph.Bools, ParameterKind.Bool),
            .. Read(graph.Ints, ParameterKind.Int),
            .. Read(graph.Floats, ParameterKind.Float),
        ];
        for (var i = 0; i < Parameters.Length; i++)
            if (!_places.TryAdd(Parameters[i].Id, i)) throw new Mistake($"there are two parameters called {Parameters[i].Name}");
        Layers = [.. graph.Layers.Select(layer => new LayerPlan(this, layer))];
        if (Layers.Length > 32) throw new Mistake("a graph can have 32 layers");
        Owners = [.. Parameters.Select((parameter, i) =>
            parameter.Kind == ParameterKind.Trigger ? Array.FindIndex(Layers, layer => layer.Reads(i)) : int.MaxValue)];
        Clips = [.. Layers.SelectMany(layer => layer.States).SelectMany(state => state.Source.Clips).Distinct()];
    }

    public ImmutableArray<AnimatorParameter> Parameters { get; }
    public LayerPlan[] Layers { get; }
    public AnimationClip[] Clips { get; }

    /// <summary>For each trigger, the lowest layer that knows it. Layers above see the trigger when that one takes it, so that all act in the same frame.</summary>
    public int[] Owners { get; }

    /// <summary>Counts states and machines, whose behaviours animators keep by number.</summary>
    public int NodeCount { get; set; }

    /// <summary>-1 if there is none.</summary>
    public int PlaceOf(int parameter) => _places.GetValueOrDefault(parameter, -1);

    /// <summary>For names in the graph itself, which have to be right. None for an empty one.</summary>
    public int PlaceOf(string name, string user)
    {
        if (name == "") return -1;
        var place = PlaceOf(Animator.IdOf(name));
        return place >= 0 ? place : throw new Mistake($"{user} asks for a parameter '{name}', but there is none{Spelling.Hint(name, Parameters.Select(p => p.Name))}");
    }

    private static IEnumerable<AnimatorParameter> Read(List<string> names, ParameterKind kind)
    {
        foreach (var text in names)
        {
            var parts = text.Split('=', StringSplitOptions.TrimEntries);
            var value = 0f;
            if (parts.Length > 1 && !float.TryParse(parts[1], CultureInfo.InvariantCulture, out value))
            {
                if (!bool.TryParse(parts[1], out var on)) throw new Mistake($"'{text}' should be a parameter, with its first value if it isn't 0: Speed=1");
                value = on ? 1 : 0;
            }
            yield return new(parts[0], kind, Animator.IdOf(parts[0]), value);
        }
    }
}

/// <summary>A state or machine of a layer.</summary>
internal abstract class NodePlan(GraphPlan graph, AnimatorNode source, MachinePlan? machine)
{
    public AnimatorNode Node => source;
    public MachinePlan? Machine => machine;
    public int Number { get; } = graph.NodeCount++;

    public bool IsIn(MachinePlan other)
    {
        for (var m = this as MachinePlan ?? Machine; m != null; m = m.Machine)
            if (m == other) return true;
        return false;
    }
}

internal sealed class MachinePlan(GraphPlan graph, AnimatorMachine source, MachinePlan? machine) : NodePlan(graph, source, machine)
{
    public NodePlan First { get; set; } = null!;
    public WayPlan[] Entries { get; set; } = [];
}

internal sealed class StatePlan(GraphPlan graph, AnimatorState source, MachinePlan machine) : NodePlan(graph, source, machine)
{
    public AnimatorState Source => source;
    public int Id { get; } = Animator.IdOf(source.Name);
    public bool Loops { get; } = source.Loops ?? source.Clips is [{ Loops: true }, ..];
    public int SpeedBy { get; } = graph.PlaceOf(source.SpeedBy, source.Name);
    public int By { get; } = graph.PlaceOf(source.By, source.Name);

    /// <summary>All ways that lead out of here, in the order to try them.</summary>
    public WayPlan[] Ways { get; set; } = [];
}

/// <summary>A transition, and what it takes to go that way.</summary>
internal sealed class WayPlan
{
    public WayPlan(GraphPlan graph, AnimatorTransition source, NodePlan? to)
    {
        (Source, To) = (source, to);
        Conditions = [.. source.When.Select(text => Condition.Parse(text, graph, to == null ? "a way that stays" : $"the way to {source.To}"))];
        TakesTrigger = Array.Exists(Conditions, condition => graph.Parameters[condition.Parameter].Kind == ParameterKind.Trigger);
    }

    public AnimatorTransition Source { get; }
    public NodePlan? To { get; }
    public Condition[] Conditions { get; }
    public bool TakesTrigger { get; }
}

/// <summary>What a parameter has to be.</summary>
internal readonly record struct Condition(int Parameter, char Test, float Value)
{
    public static Condition Parse(string text, GraphPlan graph, string user) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var name] when name[0] == '!' => new(graph.PlaceOf(name[1..], user), '=', 0),
        [var name] => new(graph.PlaceOf(name, user), '!', 0),
        [var name, ("=" or "!=" or "above" or "below") and var test, var number] when float.TryParse(number, CultureInfo.InvariantCulture, out var value) =>
            new(graph.PlaceOf(name, user), test[0], value),
        _ => throw new Mistake($"{user} has the condition '{text}': write Name, !Name, Name = 2, Name != 2, Name above 2 or Name below 2"),
    };

    public bool Holds(float value) => Test switch
    {
        '=' => value == Value,
        '!' => value != Value,
        'a' => value > Value,
        _ => value < Value,
    };
}
