/*
 * Turns the fixed description of a start-up tree into nodes that hold the state, time and progress
 * of one run. Prepare copies the tree from the root down, so the same description can run again
 * without old results. While a run goes on, State and Elapsed are written from outside and Advance
 * moves the groups; ToReport then walks the nodes once more and makes a report of each.
 */
using MAVRO.Base.Logging;

namespace MAVRO.App.Bootstrap;

public sealed partial class Bootstrapper
{
    /// <summary>The state of a tree while it runs, made anew for every run.</summary>
    private static Node Prepare(IBootstrapStage built) => built switch
    {
        BootstrapItem item => new Item(item.ID, item.Func, item.Contribution),
        BootstrapSequence group => new Group(group.ID, [.. group.Stages.Select(Prepare)], isParallel: false),
        BootstrapStage group => new Group(group.ID, [.. group.Stages.Select(Prepare)], isParallel: true),
        _ => throw new ArgumentException($"{built.GetType()} is no node of a start-up tree"),
    };

    private abstract class Node(string id, uint weight)
    {
        public string ID { get; } = id;

        /// <summary>The contributions of all steps below, or of the step itself.</summary>
        public uint Weight { get; } = weight;
        public BootstrapState State { get; set; }
        public TimeSpan Elapsed { get; set; }
        public abstract TimeSpan ElapsedItems { get; }
        public abstract IBootstrapReport ToReport();
    }

    private sealed class Item(string id, Func<IBootstrapContext, Task> func, uint contribution) : Node(id, contribution)
    {
        public Func<IBootstrapContext, Task> Func { get; } = func;
        public uint Contribution => Weight;
        public override TimeSpan ElapsedItems => Elapsed;
        public override IBootstrapReport ToReport() => new BootstrapItemReport(ID, State, Elapsed);
    }

    private sealed class Group(string id, Node[] children, bool isParallel) : Node(id, (uint)children.Sum(child => child.Weight))
    {
        private uint _current;

        public Node[] Children { get; } = children;
        public bool IsParallel { get; } = isParallel;
        /// <summary>
        /// Items of 2 and 3 make a weight of 5, so this gives 2 / 5 = 0.4 once the first is done. A
        /// group without weight stays at 0 instead of dividing by zero.
        /// </summary>
        public float NormalizedProgress => Weight == 0 ? 0 : Math.Min((float)_current / Weight, 1);
        /// <summary>
        /// Goes down to the items and leaves out what groups spend themselves. Two items of 3 s
        /// side by side give 6 s here, though the group's own Elapsed is about 3 s.
        /// </summary>
        public override TimeSpan ElapsedItems => Sum(child => child.ElapsedItems);

        public void Advance(uint contribution) => _current += contribution;

        public override IBootstrapReport ToReport() =>
            new BootstrapReport(ID, IsParallel, State, Elapsed, Sum(child => child.Elapsed), ElapsedItems, [.. Children.Select(child => child.ToReport())]);

        private TimeSpan Sum(Func<Node, TimeSpan> time) => Children.Aggregate(TimeSpan.Zero, (sum, child) => sum + time(child));
    }

    private sealed record Context(Log Log, CancellationToken Token) : IBootstrapContext
    {
        /// <summary>
        /// A copy, so that a token made for one group doesn't reach its siblings or parents.
        /// </summary>
        public Context WithCancellationToken(CancellationToken token) => this with { Token = token };
    }
}
