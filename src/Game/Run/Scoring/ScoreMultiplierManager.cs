/*
 * Stores the parts of the player's multiplier and adds them up on reading. Initialize ties
 * missions, selected items, purchases, game data and profiles to the recalculation each of them
 * needs, and every such path ends by raising OnScoreMultiplierUpdated, so that displays read the
 * sum again. Gains to be celebrated go another way: they are gathered by AddOrSetGainedMultiplier,
 * fetched once by GetAndResetTemporaryBonus and announced through NotifyScoreMultiplierIncreased.
 * None of these three changes the multiplier itself.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Numbers;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Upgrades;
using MAVRO.Profile.Expiring;

namespace MAVRO.Run.Scoring;

/// <summary>
/// Adds up what multiplies the player's score in every run: finished mission sets, a bought modifier, events that favour a character or a board, the crew of the season.
/// Each part is worked out when something changes, never when it is read.
/// </summary>
public partial class ScoreMultiplierManager
{
    public const string MultiplierTypePermanent = "permanent_score_multiplier", MultiplierTypeCrew = "crew_score_multiplier";
    public const string MultiplierTypeEquipped = "equipped_score_multiplier", MultiplierTypeRun = "run_score_multiplier";

    private SafeInt _selectedCharacterMultiplier, _selectedBoardMultiplier, _crewMultiplierCharactersSum, _crewMultiplierBoardsSum;
    private SafeInt _multiplierBonusGainedSinceLastDisplay;
    private ScoreMultiplierType _multiplierBonusGainedSinceLastDisplayType;

    /// <summary>
    /// Teaches the factory this condition, so the manager must exist before a requirement of that
    /// type is built.
    /// </summary>
    public ScoreMultiplierManager() => RequirementsFactory.Add(RequirementType.BaseMultiplier, static data => new RequirementBaseMultiplier(data));

    public ListenerList<Action> OnScoreMultiplierUpdated { get; } = new();

    /// <summary>A gain is to be celebrated. Whoever does it calls back when done.</summary>
    public ListenerList<Action<ScoreMultiplierType, int, Action?>> OnScoreMultiplierIncreased { get; } = new();

    public SafeInt MissionSetMultiplier { get; set; }
    public ExpirableValue<ActiveModifierEntry>? PurchasedModifierMultiplier { get; set; }

    /// <summary>
    /// Without a bought modifier the second part is 0; the cast drops any fraction. Missions at 12
    /// and a modifier of 3 make 15.
    /// </summary>
    public int BaseMultiplier => MissionSetMultiplier + (int)(PurchasedModifierMultiplier?.Value.Value.Value ?? 0);
    public int TemporaryBaseMultipliers => _selectedCharacterMultiplier + _selectedBoardMultiplier + CrewMultiplierTotal;

    /// <summary>What a run begins with.</summary>
    public int BaseMultiplierSum => BaseMultiplier + TemporaryBaseMultipliers;
    public int CrewMultiplierTotal => _crewMultiplierCharactersSum + _crewMultiplierBoardsSum;
    /// <summary>
    /// The first set already counts as 1, so 29 sets allow 30. Until mission data is there, the
    /// limit is 1.
    /// </summary>
    public int MaxMissionMultiplier => (GameDataManager.Instance.Missions?.StorySets.Length ?? 0) + 1;
    /// <summary>
    /// True as soon as a modifier, a selected item or the crew adds something to the missions'
    /// part.
    /// </summary>
    public bool HasAnyBonusMultiplier => BaseMultiplierSum > MissionSetMultiplier;

    public void Initialize()
    {
        AppManagers.Missions.OnActiveMissionSetUpdated.Add(() =>
        {
            RecalculateMissionMultiplier();
            NotifyScoreMultiplierUpdated();
        });
        // Another selection changes neither crew nor missions, so the short refresh is enough.
        AppManagers.Characters.OnSelectedCharacterChanged.Add(_ => RefreshAddedMultipliers());
        AppManagers.Boards.OnSelectedBoardChanged.Add(_ => RefreshAddedMultipliers());
        AppManagers.Shop.PurchaseComplete.Add(_ => RecalculateAllMultipliers());
        // New game data can change events, crew and the number of mission sets, so everything is
        // worked out again and the item sources are marked too.
        GameDataManager.Instance.OnGameDataProcessed.Add(RecalculateWithSources);
        // The crew bonus depends on what is owned, so a new character can raise it without being
        // selected.
        AppManagers.Characters.OnCharacterAdded.Add((_, _) => RecalculateCrew());
        AppManagers.Boards.OnBoardAdded.Add((_, _) => RecalculateCrew());
        AppManagers.Profiles.OnProfileLoaded.Add(_ => RecalculateWithSources());
        AppManagers.Profiles.OnProfileMerged.Add(_ => RecalculateWithSources());
    }

    public void ForceMultiplierRecalculate() => RecalculateAllMultipliers();

    public void RecalculateAllMultipliers()
    {
        if (AppManagers.Profiles.Current == null) return; // the game data came first
        CalculateCrewMultiplier();
        RefreshAddedMultipliers();
        RecalculateMissionMultiplier();
        // The refresh above has already told listeners, but before the missions' part was renewed.
        // This call lets them read the final sum.
        NotifyScoreMultiplierUpdated();
    }

    /// <summary>
    /// Needs a loaded profile; RecalculateAllMultipliers checks for one before it comes here.
    /// </summary>
    public void RefreshAddedMultipliers()
    {
        _selectedCharacterMultiplier = GetSelectedCharacterMultiplier();
        _selectedBoardMultiplier = GetSelectedBoardMultiplier();
        PurchasedModifierMultiplier = AppManagers.Profiles.Current.Upgrades.GetModifier(MultiplierTypePermanent);
        NotifyScoreMultiplierUpdated();
    }

    /// <summary>
    /// The index starts at 0: index 3 gives 4. With 29 sets, any index from 29 on stays at 30.
    /// </summary>
    public void RecalculateMissionMultiplier() => MissionSetMultiplier = Math.Min(AppManagers.Missions.CurrentMissionSetIndex + 1, MaxMissionMultiplier);

    /// <summary>Waits until the top bar can show it.</summary>
    public void AddOrSetGainedMultiplier(int amount, ScoreMultiplierType type)
    {
        // Only one type is kept at a time. Gains of 2 and 3 of the same type make 5; a gain of 1
        // of another type then replaces them and leaves 1.
        if (type != _multiplierBonusGainedSinceLastDisplayType)
            (_multiplierBonusGainedSinceLastDisplay, _multiplierBonusGainedSinceLastDisplayType) = (0, type);
        _multiplierBonusGainedSinceLastDisplay += amount;
    }

    public (int Amount, ScoreMultiplierType Type) GetAndResetTemporaryBonus()
    {
        // Copied before the fields are cleared, so a second call returns 0 and None.
        var gained = (_multiplierBonusGainedSinceLastDisplay.Value, _multiplierBonusGainedSinceLastDisplayType);
        (_multiplierBonusGainedSinceLastDisplay, _multiplierBonusGainedSinceLastDisplayType) = (0, ScoreMultiplierType.None);
        return gained;
    }

    /// <returns>False where nobody is there to show it: then nobody will call back either.</returns>
    public bool NotifyScoreMultiplierIncreased(ScoreMultiplierType type, int increment, Action? onDone)
    {
        // A listener takes over onDone. On false the caller must go on by itself, as
        // FlyingScoreMultiplierUIFeedback does by calling Terminate.
        OnScoreMultiplierIncreased.Raise(type, increment, onDone);
        return OnScoreMultiplierIncreased.HasListeners;
    }

    public void NotifyScoreMultiplierUpdated() => OnScoreMultiplierUpdated.Raise();

    private void RecalculateWithSources()
    {
        // Comes before the sources, but returns early without a profile; the sources are added
        // either way.
        RecalculateAllMultipliers();
        AddItemSources();
    }

    private void RecalculateCrew()
    {
        CalculateCrewMultiplier();
        NotifyScoreMultiplierUpdated();
    }
}
