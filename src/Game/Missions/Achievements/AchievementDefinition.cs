namespace MAVRO.Missions.Achievements;

/// <summary>The kinds of achievements that the game knows, and how each is counted.</summary>
public sealed class AchievementDefinition
{
    public const byte None = 0;

    /// <summary>Only for those who may have friends in the game.</summary>
    public const byte Facebook = 2;

    /// <summary>The best single run counts.</summary>
    public const byte SingleRun = 4;

    /// <summary>The goals are seconds.</summary>
    public const byte TimeBased = 8;

    /// <summary>Done when a set of trophies is complete.</summary>
    public const byte Trophy = 16;

    /// <summary>What was counted for one tier counts for the next one too.</summary>
    public const byte KeepProgress = 32;

    /// <summary>A run counts only if it ends exactly at the goal.</summary>
    public const byte Exact = 64;

    private static readonly Dictionary<string, AchievementDefinition> _definitions = [];

    public static readonly AchievementDefinition
        TrophySet1 = new(nameof(TrophySet1), Trophy),
        TrophySet2 = new(nameof(TrophySet2), Trophy),
        CoinsFromFriends = new(nameof(CoinsFromFriends), Facebook | KeepProgress),
        OwnCharacters = new(nameof(OwnCharacters), KeepProgress),
        CompleteMissions = new(nameof(CompleteMissions), KeepProgress),
        CompleteDailyInRow = new(nameof(CompleteDailyInRow), KeepProgress),
        OwnBoards = new(nameof(OwnBoards), KeepProgress),
        TopRunMedal = new(nameof(TopRunMedal), KeepProgress),
        PickupPowerups = new(nameof(PickupPowerups), None),
        OwnOutfits = new(nameof(OwnOutfits), KeepProgress),
        ScoreNoCoinsSingleRun = new(nameof(ScoreNoCoinsSingleRun), SingleRun),
        MissionsSingleRun = new(nameof(MissionsSingleRun), SingleRun | KeepProgress),
        TopRunRank1 = new(nameof(TopRunRank1), KeepProgress),
        SpringShoesActive = new(nameof(SpringShoesActive), SingleRun | TimeBased),
        PickupCoinsSingleRun = new(nameof(PickupCoinsSingleRun), SingleRun | Exact),
        PickupKeys = new(nameof(PickupKeys), None),
        OpenMysteryBoxes = new(nameof(OpenMysteryBoxes), None),
        TopRunBeatFriends = new(nameof(TopRunBeatFriends), Facebook),
        ScoreNoDodgeSingleRun = new(nameof(ScoreNoDodgeSingleRun), SingleRun),
        LetterHuntsComplete = new(nameof(LetterHuntsComplete), None),
        LetterHuntsCompleteSingleEvent = new(nameof(LetterHuntsCompleteSingleEvent), None),
        Jackpots = new(nameof(Jackpots), KeepProgress),
        OpenSuperMysteryBoxes = new(nameof(OpenSuperMysteryBoxes), None),
        TopRunRank0 = new(nameof(TopRunRank0), KeepProgress),
        TopRunChampion = new(nameof(TopRunChampion), KeepProgress),
        ScoreSingleLane = new(nameof(ScoreSingleLane), SingleRun),
        WatchAdForKeys = new(nameof(WatchAdForKeys), None);

    public AchievementDefinition(string stringId, int attributes)
    {
        (StringId, Attributes) = (stringId, attributes);
        _definitions.Add(stringId, this);
    }

    public string StringId { get; }

    /// <summary>The sum of the constants above.</summary>
    public int Attributes { get; }

    public static AchievementDefinition? Get(string id) => _definitions.GetValueOrDefault(id);
}
