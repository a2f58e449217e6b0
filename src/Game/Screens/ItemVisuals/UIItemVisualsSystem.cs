using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>How the things of the game look on screens: flat, or as a model that the caller copies. None for what content doesn't know.</summary>
public interface UIItemVisualsSystem
{
    /// <summary>The looks of a currency have arrived: whoever shows it draws it anew.</summary>
    ListenerList<Action<CurrencyType>> OnCurrencyVisualsRefreshed { get; }

    /// <inheritdoc cref="OnCurrencyVisualsRefreshed"/>
    ListenerList<Action<ScoreMultiplierType>> OnScoreMultiplierVisualsRefreshed { get; }

    /// <inheritdoc cref="OnCurrencyVisualsRefreshed"/>
    ListenerList<Action<RewardType>> OnRewardVisualsRefreshed { get; }

    Sprite? GetScoreMultiplierIcon(ScoreMultiplierType type);
    SceneObject? GetScoreMultiplierMenuModel(string? id);
    SceneObject? GetScoreMultiplierMenuModel(ScoreMultiplierType type);

    /// <param name="name">In small letters.</param>
    Sprite? GetBackground(string name);

    Sprite? GetLootBoxIcon(string? visualId);
    SceneObject? GetLootBoxMenuModel(string? visualId);
    SceneObject? GetSeasonTokenMenuModel();
    SceneObject? GetTrophyModel(string? id);
    Sprite? GetCurrencyIcon(CurrencyType type);

    /// <summary>A few coins are a pile, many a chest.</summary>
    Sprite? GetCurrencyPackIcon(CurrencyType type, int value);

    /// <inheritdoc cref="GetCurrencyPackIcon"/>
    SceneObject? GetCurrencyPackMenuModel(CurrencyType type, int value);

    LootboxVisuals? GetLootboxVisuals(string? visualId);

    /// <summary>For any token, or any trophy.</summary>
    Sprite? GetGenericLootableEntry(LootTableEntryType type);
    BaseCurrencyVisuals? GetCurrencyVisuals(CurrencyType type);

    /// <param name="tier">From 0. The last picture serves all above it.</param>
    Sprite? GetAchievementTierIcon(int tier);
    Sprite? GetTrophyIcon(string? target);
    Sprite? GetRewardIcon(RewardType type);
    SceneObject? GetRewardModel(RewardType type);
}
