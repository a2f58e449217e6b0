namespace MAVRO.Run.Scoring;

/// <summary>Where a part of the multiplier comes from.</summary>
public enum ScoreMultiplierType { None, PermanentMissionSetMultiplier, BonusCrewMultiplier, EquippedMultiplier, InRunMultiplier }
