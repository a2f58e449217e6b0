using MAVRO.Base;

namespace MAVRO.Run.Milestones;

/// <summary>The milestones of a run, group by group in the order in which they come.</summary>
public sealed class MilestoneDictionary
{
    private readonly List<(string Group, List<MilestoneProvider> Providers)> _groups = [];

    public IEnumerable<MilestoneProvider> Providers => _groups.SelectMany(group => group.Providers);

    public void AddMilestone(MilestoneProvider provider)
    {
        provider.StartListening();
        var group = provider.Data.DisplayData.GroupId;
        if (Find(group) is { } providers) providers.Add(provider);
        else _groups.Add((group, [provider]));
    }

    /// <summary>None when all of the group are reached.</summary>
    public MilestoneProvider? GetNextProvider(string? groupId) =>
        Find(string.IsNullOrEmpty(groupId) ? MilestoneDisplayData.DefaultMilestoneGroupId : groupId) is { } providers ? NextOf(providers) : null;

    /// <summary>The nearest milestone of all groups.</summary>
    public MilestoneProvider? GetNextProvider() =>
        _groups.Select(group => NextOf(group.Providers)).OfType<MilestoneProvider>().MinBy(provider => provider.Data.ConvertedTarget);

    public void CleanupMilestones()
    {
        foreach (var (_, providers) in _groups)
        {
            foreach (var provider in providers) provider.StopListening();
            providers.Clear();
        }
        _groups.Clear();
    }

    private List<MilestoneProvider>? Find(string groupId) => _groups.Find(groupId, static (group, id) => group.Group == id).Providers;

    private static MilestoneProvider? NextOf(List<MilestoneProvider> providers)
    {
        while (providers.Count > 0 && providers[0].IsReached) providers.RemoveAt(0);
        return providers.Count > 0 ? providers[0] : null;
    }
}

/// <summary>A scene whose runs have milestones.</summary>
public interface IMilestoneSource
{
    /// <summary>All milestones that may still come.</summary>
    IEnumerable<MilestoneProvider> MilestoneProviders { get; }

    MilestoneProvider? GetMilestoneProvider(string? groupId);
    MilestoneProvider? GetMilestoneProvider();
}
