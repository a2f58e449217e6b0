using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>Characters whose names are collected letter by letter.</summary>
public sealed class CharacterHuntData
{
    /// <summary>An event chooses one of these.</summary>
    public List<CharacterSetData> Sets = [];

    /// <summary>Takes the empty places of a set.</summary>
    public CharacterSetData? FillerSet;
    public RewardItemData? Reward;
    public Currency? SkipCost;
}

public sealed class CharacterSetData
{
    public string ID = "";
    [TypedKeyReference(typeof(CharacterData))] public string[] Characters = [];
}

/// <summary>The set of one occurrence of an event.</summary>
public sealed class CharacterSetSelectionData
{
    public string Set = "";

    /// <summary>Where the filler set begins.</summary>
    public int Index;
}
