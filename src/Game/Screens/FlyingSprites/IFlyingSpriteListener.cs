using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>A place on a screen where what was won lands.</summary>
public interface IFlyingSpriteListener
{
    List<FlyingSpriteIdentifierAndDestination> GetAllDestinations();
    SceneObject SceneObject { get; }

    bool InterestedInFlyingSpriteIdentifier(RewardItemData reward);
    void HandleOperationAdded(FlyingSpriteOperation operation);

    /// <summary>None for what it isn't interested in.</summary>
    Transform? GetDestination(RewardItemData reward);
}
