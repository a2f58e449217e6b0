using MAVRO.App.Core;
using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.WordHunt;

/// <summary>A word whose letters lie on the track, one after the other.</summary>
public abstract class BaseWordHuntInstanceData
{
    /// <summary>Until then it is this word.</summary>
    public DateTime NextWordTime { get; set; }

    /// <summary>None while there is no hunt.</summary>
    public string? CurrentWord { get; set; }
    public RewardItemData? CurrentReward { get; set; }

    /// <summary>How many letters the player has.</summary>
    public abstract int CurrentLetterIndex { get; }

    /// <summary>Seconds until the next word.</summary>
    public int WordHuntTimeLeft => (int)(NextWordTime - AppCore.Time.ClientTime).TotalSeconds;
    public bool HasCompletedHunt => GetCurrentLetter() == null;

    /// <summary>The next one to find, in lower case. None when the word is complete.</summary>
    public char? GetCurrentLetter() => CurrentWord is { } word && CurrentLetterIndex < word.Length ? char.ToLowerInvariant(word[CurrentLetterIndex]) : null;
}
