using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Items;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Crew;

/// <summary>Whom a challenge allows, and what to do with whoever was chosen.</summary>
public sealed class SelectCrewStateInfo : StateInfo
{
    /// <summary>None where any will do.</summary>
    public string[]? Characters { get; init; }

    /// <inheritdoc cref="Characters"/>
    public string[]? Boards { get; init; }
    public required Action<PlayerVisualInfo> HandleCrewSelected { get; init; }
    public required string ChallengeId { get; init; }

    /// <summary>Whom the player looked at last. A purchase makes the screen anew.</summary>
    public IItemSkinIdentifier? Shown { get; set; }
    public ChallengeUIData? UIData { get; init; }

    /// <summary>The profile may be merged while the screen is open.</summary>
    public ChallengeRequirements? ChallengeRequirements => AppManagers.Challenges.GetChallenge(ChallengeId)?.Requirements;

    public static SelectCrewStateInfo For(ChallengeInstanceData challenge, Action<PlayerVisualInfo> onSelected) => new()
    {
        Characters = challenge.Requirements?.GetRequiredCharacters(),
        Boards = challenge.Requirements?.GetRequiredHoverboards(),
        HandleCrewSelected = onSelected,
        ChallengeId = challenge.ChallengeID!,
        UIData = AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID)
    };
}
