/*
 * Puts hints on the spots of a screen and keeps track of those on show. Behaviors register the
 * spot they stand for and SetMapping supplies the templates; both must have happened before
 * TryShowTooltips can show anything. That method picks entries from the game data and passes them
 * to ForceShowTooltip, which copies the template and lists the copy. MarkAsSeen records the time
 * from which CanShow counts the cooldown, and HideMe takes a tooltip off the list and destroys it.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Conditions;
using MAVRO.UI.Tooltips;

namespace MAVRO.Notices.Hints;

/// <summary>Shows tooltips: the hints that the game data have for a screen, and those that widgets ask for themselves.</summary>
public class TooltipManager
{
    private readonly Dictionary<TooltipLocation, TooltipBehavior> _activeBehaviors = [];
    private readonly Dictionary<TooltipIdentifier, TooltipTemplate> _mappings = [];
    private readonly List<TooltipTemplate> _activeTooltips = [];

    public TooltipManager() => RequirementsFactory.Add(RequirementType.HasNeverSeenTooltipId, static data => new RequirementHasNeverSeenTooltipId(data));

    public static int TooltipInstanceId { get; set; }

    public void SetMapping(IEnumerable<TooltipMapping> mappings)
    {
        // An ID that is mapped again gets the new template; the other mappings stay.
        foreach (var mapping in mappings) _mappings[mapping.ID] = mapping.Tooltip;
    }

    /// <summary>
    /// The last behavior to register for a spot takes it over.
    /// </summary>
    public void RegisterMe(TooltipBehavior behavior) => _activeBehaviors[behavior.TooltipLocation] = behavior;

    /// <summary>Another screen may have taken the spot over already.</summary>
    public void UnregisterMe(TooltipBehavior behavior)
    {
        if (_activeBehaviors.GetValueOrDefault(behavior.TooltipLocation) == behavior) _activeBehaviors.Remove(behavior.TooltipLocation);
    }

    /// <summary>Returns the id to hide it by, or -1 if no template shows this kind.</summary>
    public int ForceShowTooltip(TooltipIdentifier identifier, Transform anchorPoint, Transform container, TooltipData data)
    {
        if (!_mappings.TryGetValue(identifier, out var template)) return -1;
        TooltipInstanceId++;
        // Counting starts at 1 and returns to 1 at the top instead of overflowing, which keeps ids
        // apart from the -1 that stands for failure.
        if (TooltipInstanceId == int.MaxValue) TooltipInstanceId = 1;
        var tooltip = template.Copy(anchorPoint.SceneObject);
        tooltip.Transform.LocalPosition = Vector3.Zero;
        tooltip.ReParentTo(container);
        tooltip.Initialize(data);
        tooltip.TooltipInstanceId = TooltipInstanceId;
        _activeTooltips.Add(tooltip);
        return TooltipInstanceId;
    }

    public void HideTooltip(int instanceId) => _activeTooltips.FindLast(tooltip => tooltip.TooltipInstanceId == instanceId)?.HideMe();

    /// <summary>All that belong to a screen.</summary>
    public void HideTooltips(string contextName)
    {
        // Runs backwards, so a tooltip that leaves the list while it is hidden doesn't make the
        // loop skip another.
        for (var i = _activeTooltips.Count - 1; i >= 0; i--)
            if (_activeTooltips[i].ContextName == contextName) _activeTooltips[i].HideMe();
    }

    /// <summary>The hints of a screen, one a spot.</summary>
    public void TryShowTooltips(string contextName)
    {
        if (GameDataManager.Instance.IngameCommunication?.Tooltips.GetValueOrDefault(contextName) is not { } context) return;
        var usedLocations = new HashSet<TooltipLocation>();
        foreach (var entry in context.Entries)
        {
            // An entry that fails is passed over without using up its spot. If two entries share a
            // spot and the first is still on cooldown, the second can be shown there.
            if (usedLocations.Contains(entry.Location) || !_activeBehaviors.TryGetValue(entry.Location, out var behavior) || !CanShow(entry)) continue;
            var data = GenericTooltip.CreateData(new TooltipLocalesRaw(entry.Locale), entry.Anchor);
            (data.ContextName, data.Id, data.Location) = (contextName, entry.Id, entry.Location);
            ForceShowTooltip(entry.Identifier, behavior.AnchorPoint, behavior.Container, data);
            usedLocations.Add(entry.Location);
            // With a limit of 2, the loop ends as soon as the second spot is filled.
            if (usedLocations.Count >= context.MaxTooltipsPerSession) return;
        }
    }

    public bool CanShow(TooltipEntry entry)
    {
        var seen = AppManagers.Profiles.GetCurrentOrDebugDummy().UISeen.LastSeenTooltipIds;
        // An entry seen at 10:00 with a cooldown of 24 is held back until 10:00 the next day, and
        // passes from that moment on. One without a recorded time skips this test.
        if (seen.TryGetValue(entry.Id, out var time) && AppCore.Time.ClientTime < time.AddHours(entry.Cooldown)) return false;
        return RequirementsFactory.Validate(entry.Requirements, defaultValue: true);
    }

    /// <summary>The player knows the way to a spot. Its hints rest for as long as the game data say, also those that weren't on show.</summary>
    public void MarkAsSeen(TooltipBehavior behavior, bool remove)
    {
        var seen = AppManagers.Profiles.GetCurrentOrDebugDummy().UISeen;
        // Goes through the entries of all screens, because several screens can have hints for the
        // same location.
        foreach (var entry in GameDataManager.Instance.IngameCommunication?.Tooltips.Values.SelectMany(static context => context.Entries) ?? [])
            if (entry.Location == behavior.TooltipLocation) seen.MarkTooltipAsSeen(entry.Id, AppCore.Time.ClientTime);
        // With remove off the condition fails at once, and the tooltips on show stay.
        for (var i = _activeTooltips.Count - 1; i >= 0 && remove; i--)
            if (_activeTooltips[i].Location == behavior.TooltipLocation) _activeTooltips[i].HideMe();
    }

    public void HideMe(TooltipTemplate tooltip)
    {
        // Remove gives false on a second call, so a tooltip is destroyed only once. One whose
        // scene object is already gone still leaves the list.
        if (_activeTooltips.Remove(tooltip) && tooltip.IsAlive()) tooltip.SceneObject.Destroy();
    }
}
