namespace MAVRO.App.Bootstrap;

public interface IBootstrapBuilder
{
    IBootstrapStage Build();
}

public static class BootstrapBuilder
{
    /// <summary>A whole tree, its root a sequence.</summary>
    public static BootstrapSequence BuildSequential(Action<BootstrapSequenceBuilder> fill)
    {
        var root = new BootstrapSequenceBuilder("ROOT");
        fill(root);
        return (BootstrapSequence)root.Build();
    }
}

/// <summary>Collects children; the order in which they are appended is the order of running.</summary>
public abstract class BootstrapListBuilder(string id) : IBootstrapBuilder
{
    private readonly List<IBootstrapBuilder> _children = [];

    public string ID { get; } = id;

    protected IBootstrapStage[] BuildChildren() => [.. _children.Select(child => child.Build())];

    public abstract IBootstrapStage Build();

    public BootstrapSequenceBuilder AddSequence(string id) => Append(new BootstrapSequenceBuilder(id));
    public BootstrapStageBuilder AddStage(string id) => Append(new BootstrapStageBuilder(id));

    /// <summary>Appends the group before filling it: what the action adds to this builder comes after it.</summary>
    /// <returns>This builder.</returns>
    public BootstrapListBuilder AddSequence(string id, Action<BootstrapSequenceBuilder> fill)
    {
        fill(AddSequence(id));
        return this;
    }

    /// <inheritdoc cref="AddSequence(string, Action{BootstrapSequenceBuilder})"/>
    public BootstrapListBuilder AddStage(string id, Action<BootstrapStageBuilder> fill)
    {
        fill(AddStage(id));
        return this;
    }

    public BootstrapItemBuilder AddItem(string id, IBootstrapExecutable executable, uint contribution) =>
        Append(new BootstrapItemBuilder(id, executable.Execute, contribution));

    private T Append<T>(T child) where T : IBootstrapBuilder
    {
        _children.Add(child);
        return child;
    }
}

public sealed class BootstrapSequenceBuilder(string id) : BootstrapListBuilder(id)
{
    public override IBootstrapStage Build() => new BootstrapSequence(ID, BuildChildren());
}

public sealed class BootstrapStageBuilder(string id) : BootstrapListBuilder(id)
{
    public override IBootstrapStage Build() => new BootstrapStage(ID, BuildChildren());
}

public sealed class BootstrapItemBuilder(string id, Func<IBootstrapContext, Task> func, uint contribution) : IBootstrapBuilder
{
    public IBootstrapStage Build() => new BootstrapItem(id, func, contribution);
}

public static class BootstrapExtensionMethods
{
    /// <summary>Adds a step under its own name, worth one.</summary>
    public static BootstrapItemBuilder AddItem(this BootstrapListBuilder list, INamedBootstrapExecutable step) => list.AddItem(step.Name, step, 1);
}
