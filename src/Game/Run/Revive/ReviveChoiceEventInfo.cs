/*
 * Carries the offer made after a crash, and the choice that followed, as one event value whose
 * properties are set only at creation. Without a bonus, the ID and the list of items are empty
 * rather than null.
 */
namespace MAVRO.Run.Revive;

public enum ReviveChoiceType { None, Key, Ad, Ad_With_Bonus, Multiple_Ad_With_Bonus }

/// <summary>What the player was offered after a crash, and what came of it.</summary>
public sealed record ReviveChoiceInfo
{
    public ReviveChoiceType Choice { get; init; }
    public bool Revived { get; init; }
    public bool KeyReviveOffered { get; init; }
    public int KeyCost { get; init; }
    public bool AdReviveOffered { get; init; }
    public bool BonusReviveOffered { get; init; }
    public string BonusReviveId { get; init; } = "";
    public string[] AllBonusItems { get; init; } = [];
    public int ChoiceNumber { get; init; }
}

public readonly record struct ReviveChoiceEventInfo(ReviveChoiceInfo Info, bool ActualRevive);
