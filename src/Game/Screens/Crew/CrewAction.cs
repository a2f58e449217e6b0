using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Screens.Collection;

namespace MAVRO.Screens.Crew;

/// <summary>What both crew buttons do: run with whom the challenge allows, or end a rest.</summary>
internal sealed class CrewAction(RequirementType kind)
{
    public SelectCrewStateInfo? Info { get; set; }

    private static DateTime Now => AppCore.Time.ClientLocalTime;
    private ChallengeRequirements? Requirements => Info?.ChallengeRequirements;

    /// <returns>None: the challenge has no say in it.</returns>
    public string? GetButtonType(string id, bool isOwned)
    {
        if (Requirements is not { } requirements || !isOwned && !requirements.IsTryable(kind, id)) return null;
        return requirements.IsInCooldown(id, Now) ? ActionButtonType.Cooldown : isOwned ? ActionButtonType.Play : ActionButtonType.Try;
    }

    public void HandleTravel(Action<PlayerVisualInfo> choose)
    {
        var look = AppManagers.Scenes.GetInfo<PlayerVisualInfo>() ?? new();
        choose(look);
        Info!.HandleCrewSelected(look);
    }

    /// <param name="onChanged">The rest is over, or was paid for.</param>
    public void ShowCooldown(CooldownWidget widget, string id, Action onChanged)
    {
        if (Requirements is not { } requirements) return;
        widget.ShowCooldownButton(
            requirements.GetItemSkipCost(kind, id, Now, alternative: false),
            requirements.GetItemSkipCost(kind, id, Now, alternative: true),
            requirements.GetCoolDownEndTime(id, Now),
            onChanged,
            isAlternative => AppManagers.Challenges.SkipCooldown(Info!.ChallengeId, kind, id, _ => onChanged(), isAlternative));
    }

    /// <summary>How long a whole rest is, in seconds.</summary>
    public int GetCooldownTime(string id) => Requirements?.GetItemCooldownTime(kind, id) ?? 0;
}
