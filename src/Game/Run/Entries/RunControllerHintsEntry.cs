/*
 * Keeps at most one hint for the current challenge, made at the start, updated with the run and
 * destroyed at its end.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Run.Hints;

namespace MAVRO.Run.Entries;

/// <summary>Shows what the challenge wants shown.</summary>
public sealed class RunControllerHintsEntry : RunControllerEntry
{
    private BaseRunHint? _activeHint;

    public override void RunStarted()
    {
        _activeHint?.Destroy();
        var hint = AppManagers.Scenes.GetInfo<ChallengeInfo>()?.Challenge?.RunHint;
        // Only NotOnHoverboard has a hint here. No challenge, no hint or another condition gives
        // null, and RunUpdate does nothing.
        _activeHint = hint is { Condition: RunHintCondition.NotOnHoverboard } ? new HoverboardRunHint(hint) : null;
    }

    public override void RunUpdate() => _activeHint?.Update();

    public override void RunEnded()
    {
        _activeHint?.Destroy();
        _activeHint = null;
    }
}
