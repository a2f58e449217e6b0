using MAVRO.Content.Visuals;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>The looks that all screens share. Of two for the same thing, the first counts.</summary>
public sealed class SharedUIItemVisualsSystemData : Component
{
    [Authored] public List<LootboxVisuals> LootBoxVisuals { get; private set; } = [];
    [Authored] public List<BaseCurrencyVisuals> CurrencyVisuals { get; private set; } = [];

    /// <summary>The lowest tier first.</summary>
    [Authored] public List<Sprite> AchievementTierIcons { get; private set; } = [];
    [Authored] public List<TrophyVisuals> TrophyVisuals { get; private set; } = [];
    [Authored] public List<ScoreMultiplierItemVisual> ScoreMultiplierVisuals { get; private set; } = [];

    /// <summary>Found by their names.</summary>
    [Authored] public List<Sprite>? Backgrounds { get; private set; }
    [Authored] public SceneObject? SeasonTokenRewardContainer { get; private set; }
    [Authored] public List<KeyedAssetRewardVisuals> RewardVisuals { get; private set; } = [];
    [Authored] public Sprite? DefaultTokensIcon { get; private set; }
    [Authored] public Sprite? DefaultTrophiesIcon { get; private set; }
}
