using MAVRO.Economy.Rewards;
using MAVRO.Screens.TopBar;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>What flies for a reward, and how many of it.</summary>
[Authored]
public sealed class FlyingSpriteSetup
{
    public FlyingSprite Sprite = null!;
    public RewardType RewardType;
    public string RewardId = "";

    /// <summary>The smallest amounts first.</summary>
    public List<FlyingSpriteAmountMapping> AmountMapping = [];

    public bool Matches(RewardItemData reward) => (RewardType, RewardId) == (reward.Type, reward.ID);
    public int SpritesForAmount(int amount) => AmountMapping.TakeWhile(mapping => mapping.MinAmount <= amount).LastOrDefault()?.NumSprites ?? 0;
}

[Authored]
public sealed class FlyingSpriteAmountMapping
{
    public int MinAmount, NumSprites;
}

/// <summary>Where a reward lands, and who counts it.</summary>
[Authored]
public sealed class FlyingSpriteIdentifierAndDestination
{
    public RewardType RewardType;
    public string RewardID = "";
    public CurrencyCounter? CurrencyCounter;
    public Transform Root = null!;

    public bool Matches(RewardItemData reward) => (RewardType, RewardID) == (reward.Type, reward.ID);
}
