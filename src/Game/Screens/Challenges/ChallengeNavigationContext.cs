using MAVRO.App;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Challenges;

/// <summary>Opens a book with both on the page of the challenges while one of them is on or has a prize, and else on that of the events.</summary>
public sealed class ChallengeNavigationContext : DefaultNavigationContextBase
{
    [Authored] private int _challengeIndex, _eventIndex;

    public override StateInfo GetStateInfo() => new TabbedSliceStateInfo { SelectedIndex = GetDefaultIndex() };

    private int GetDefaultIndex() => AppManagers.Challenges.GetFirstUnclaimedOrReadyChallengeIndex() != -1 || AppManagers.Challenges.HasAnyActiveChallenge() ? _challengeIndex : _eventIndex;
}
