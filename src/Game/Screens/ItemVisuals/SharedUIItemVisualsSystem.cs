/*
 * Answers what currencies, rewards, multipliers and other things look like by searching the lists
 * of the theme data for the first match. Setup listens for processed game data and for season
 * refreshes, and both can lead to Preload, which starts loading the currency and reward visuals
 * and passes their callbacks on as events. Destroy cleans up those same two lists. Without data
 * the lookups give null and Preload loads nothing.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.ItemVisuals;

public sealed class SharedUIItemVisualsSystem : DataThemeSystem<SharedUIItemVisualsSystemData, UIItemVisualsSystem>, UIItemVisualsSystem
{
    /// <summary>
    /// The season's currency at the last preload, which tells FollowSeason whether anything
    /// changed.
    /// </summary>
    private string? _season;

    public ListenerList<Action<CurrencyType>> OnCurrencyVisualsRefreshed { get; } = new();
    public ListenerList<Action<ScoreMultiplierType>> OnScoreMultiplierVisualsRefreshed { get; } = new(); // never raised: theirs are always there
    public ListenerList<Action<RewardType>> OnRewardVisualsRefreshed { get; } = new();

    public override void Setup()
    {
        Listen(GameDataManager.Instance.OnGameDataProcessed, Preload);
        Listen(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, FollowSeason);
        // The data may have been processed before the listener above was added; without this line
        // nothing would load until the next time.
        if (GameDataManager.Instance.HasDataObject) Preload();
    }

    public override void Destroy()
    {
        // The data may be gone before this system is, and then there is nothing left to clean up.
        if (!_data.IsAlive()) return;
        _data.CurrencyVisuals.ForEach(visuals => visuals.CleanupAssets());
        _data.RewardVisuals.ForEach(visuals => visuals.CleanupAssets());
    }

    public Sprite? GetScoreMultiplierIcon(ScoreMultiplierType type) => FindMultiplier(visuals => visuals.ScoreMultiplierType == type)?.Icon;
    public SceneObject? GetScoreMultiplierMenuModel(string? id) => FindMultiplier(visuals => visuals.Id == id)?.MenuModel;
    public SceneObject? GetScoreMultiplierMenuModel(ScoreMultiplierType type) => FindMultiplier(visuals => visuals.ScoreMultiplierType == type)?.MenuModel;

    /// <summary>
    /// Only the sprite's name is lowered, not the argument: "sky" finds a sprite named "Sky", while
    /// "Sky" finds none.
    /// </summary>
    public Sprite? GetBackground(string name) => _data?.Backgrounds?.Find(sprite => sprite.Name.ToLowerInvariant() == name);

    public LootboxVisuals? GetLootboxVisuals(string? visualId) => _data?.LootBoxVisuals.Find(visualId, static (visuals, id) => visuals.ID == id);
    public Sprite? GetLootBoxIcon(string? visualId) => GetLootboxVisuals(visualId)?.GetIcon();
    public SceneObject? GetLootBoxMenuModel(string? visualId) => GetLootboxVisuals(visualId)?.GetMenuModelTemplate();

    public SceneObject? GetSeasonTokenMenuModel() => _data?.SeasonTokenRewardContainer;
    public SceneObject? GetTrophyModel(string? id) => FindTrophy(id)?.GetMenuModelTemplate();
    public Sprite? GetTrophyIcon(string? target) => FindTrophy(target)?.GetIcon();

    public BaseCurrencyVisuals? GetCurrencyVisuals(CurrencyType type) => _data?.CurrencyVisuals.Find(type, static (visuals, wanted) => visuals.Type == wanted);
    public Sprite? GetCurrencyIcon(CurrencyType type) => GetCurrencyVisuals(type)?.Icon;
    public Sprite? GetCurrencyPackIcon(CurrencyType type, int value) => GetCurrencyVisuals(type)?.GetPackVisuals(value)?.GetIcon();
    public SceneObject? GetCurrencyPackMenuModel(CurrencyType type, int value) => GetCurrencyVisuals(type)?.GetPackVisuals(value)?.GetMenuModelTemplate();

    public Sprite? GetGenericLootableEntry(LootTableEntryType type)
    {
        if (type == LootTableEntryType.Trophy) return _data?.DefaultTrophiesIcon;
        // Any type but Trophy and Token is logged, and still gets the token icon rather than null.
        if (type != LootTableEntryType.Token) EngineLog.Warning($" There isn't any generic sprite for the lootableEntryType {type}: ");
        return _data?.DefaultTokensIcon;
    }

    /// <summary>
    /// With three icons, tier 1 gives the second and tier 5 is held at index 2, the last. A missing
    /// or empty list gives null; a tier below 0 isn't caught.
    /// </summary>
    public Sprite? GetAchievementTierIcon(int tier) => _data?.AchievementTierIcons is { Count: > 0 } icons ? icons[Math.Min(tier, icons.Count - 1)] : null;

    public Sprite? GetRewardIcon(RewardType type) => FindReward(type)?.Icon;
    public SceneObject? GetRewardModel(RewardType type) => FindReward(type)?.MenuModel;

    private ItemVisualSet? FindMultiplier(Predicate<ScoreMultiplierItemVisual> match) => _data?.ScoreMultiplierVisuals.Find(match)?.VisualSet;
    private TrophyVisuals? FindTrophy(string? id) => _data?.TrophyVisuals.Find(id, static (visuals, wanted) => visuals.ID == wanted);
    private KeyedAssetItemVisualSet? FindReward(RewardType type) => _data?.RewardVisuals.Find(type, static (visuals, wanted) => visuals.RewardType == wanted)?.VisualSet;

    /// <summary>Each season has a coin of its own.</summary>
    private void FollowSeason()
    {
        // A refresh within the same season changes no looks, so it loads nothing again.
        if (SeasonLook.Currency != _season) Preload();
    }

    /// <summary>New game data may bring a new season.</summary>
    private void Preload()
    {
        _season = SeasonLook.Currency;
        // The event is raised from the callback and not here, so listeners redraw a currency when
        // its own visuals report back.
        _data?.CurrencyVisuals.ForEach(visuals => visuals.PreloadAssets(type => OnCurrencyVisualsRefreshed.Raise(type)));
        _data?.RewardVisuals.ForEach(visuals => visuals.PreloadAssets(type => OnRewardVisualsRefreshed.Raise(type)));
    }
}
