namespace MAVRO.Engine.Animation;

/// <summary>A layer with all its states, and for each the ways out of it.</summary>
internal sealed class LayerPlan
{
    private readonly GraphPlan _graph;
    private readonly Dictionary<string, NodePlan> _nodes = [];
    private readonly List<StatePlan> _states = [];
    private readonly List<WayPlan> _ways = [];
    private readonly Dictionary<int, StatePlan> _byId = [];

    public LayerPlan(GraphPlan graph, AnimatorLayer source)
    {
        (_graph, Source) = (graph, source);
        Top = new(graph, source, null);
        AddStates(Top);
        if (_states.Count > 0) Connect();
    }

    public AnimatorLayer Source { get; }
    public MachinePlan Top { get; }
    public IReadOnlyList<StatePlan> States => _states;

    /// <summary>All states and machines, with the layer's own.</summary>
    public IEnumerable<NodePlan> Nodes => _nodes.Values.Prepend(Top);

    /// <summary>Whether any transition asks for a parameter.</summary>
    public bool Reads(int parameter) => _ways.Exists(way => Array.Exists(way.Conditions, condition => condition.Parameter == parameter));

    public StatePlan? Find(int id) => _byId.GetValueOrDefault(id);

    private void AddStates(MachinePlan machine)
    {
        foreach (var node in ((AnimatorMachine)machine.Node).States)
        {
            NodePlan plan = node is AnimatorState state ? new StatePlan(_graph, state, machine) : new MachinePlan(_graph, (AnimatorMachine)node, machine);
            if (!_nodes.TryAdd(node.Name, plan)) throw new Mistake($"the layer {Source.Name} has two states called '{node.Name}'");
            if (plan is StatePlan s)
            {
                _states.Add(s);
                _byId[s.Id] = s;
            }
            else AddStates((MachinePlan)plan);
            machine.First ??= plan;
        }
        if (machine.First == null && machine != Top) throw new Mistake($"the machine {machine.Node.Name} has no states");
    }

    private void Connect()
    {
        var ways = new Dictionary<MachinePlan, WayPlan[]>();
        foreach (var machine in _nodes.Values.OfType<MachinePlan>().Prepend(Top))
        {
            ways[machine] = [.. ((AnimatorMachine)machine.Node).Transitions.Select(way => new WayPlan(_graph, way, way.To == "" ? null : NodeOf(way.To)))];
            _ways.AddRange(ways[machine]);
            machine.Entries = [.. ways[machine].Where(way => way.Source.From.Contains("Entry"))];
            foreach (var name in ways[machine].SelectMany(way => way.Source.From))
                if (name != "Entry" && !NodeOf(name).IsIn(machine)) throw new Mistake($"a way from {name} has to stand in {name}'s own machine, or further out");
        }
        foreach (var state in _states)
        {
            var machines = new List<MachinePlan>();
            for (var m = state.Machine; m != null; m = m.Machine) machines.Insert(0, m);
            state.Ways = [.. machines.SelectMany(m => ways[m]).Where(way => LeadsFrom(state, way))];
        }
    }

    private bool LeadsFrom(StatePlan state, WayPlan way)
    {
        var leadsBack = way.To == state || (way.To is MachinePlan around && state.IsIn(around));
        if (way.Source.From.Count == 0) return !leadsBack || way.TakesTrigger; // else it would start over in every frame
        return way.Source.From.Exists(name => name != "Entry" && (NodeOf(name) == state || (NodeOf(name) is MachinePlan machine && state.IsIn(machine))));
    }

    private NodePlan NodeOf(string name) => _nodes.GetValueOrDefault(name)
        ?? throw new Mistake($"a transition names '{name}', but the layer {Source.Name} has no such state{Spelling.Hint(name, _nodes.Keys)}");
}
