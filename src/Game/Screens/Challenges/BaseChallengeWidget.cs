using MAVRO.App;
using MAVRO.Challenges.Data;

namespace MAVRO.Screens.Challenges;

/// <summary>Shows the prizes of a challenge's stage, and remembers how far the player has seen.</summary>
public abstract class BaseChallengeWidget : Component
{
    [Authored] private Transform? _tooltipContainer;

    protected ChallengeInstanceData _challengeInstance = null!;
    protected bool _accessEnabled;

    /// <summary>The stage that is shown, the last there is, and where its tiers begin in the whole list.</summary>
    protected int _currentGroupId, _highestGroupId, _indexOffset;

    protected Transform TooltipContainer => _tooltipContainer ?? Transform;

    public virtual void DisplayChallenge(ChallengeInstanceData challenge, bool accessEnabled)
    {
        (_challengeInstance, _accessEnabled) = (challenge, accessEnabled);
        (_indexOffset, _highestGroupId, _currentGroupId) = (challenge.GetIndexOffset(), challenge.GetHighestGroupId(), challenge.LastSeenGroupId);
        if (AppManagers.Challenges.Access.DoesPlayerQualify(challenge)) AppManagers.Challenges.MarkAdTierAsSeen(challenge);
    }

    protected void UpdateLastSeenScore(long score) => AppManagers.Challenges.UpdateLastSeenScore(_challengeInstance, score);
}
