using MAVRO.Missions.Achievements;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Medals;

public sealed class AchievementRewardStateInfo : StateInfo
{
    public required Achievement Achievement { get; init; }
}
