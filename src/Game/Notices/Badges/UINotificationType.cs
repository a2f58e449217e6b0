namespace MAVRO.Notices.Badges;

/// <summary>Decides how a badge looks. Files keep the numbers.</summary>
public enum UINotificationType { None, Generic, Gift, LimitedTimeOffer, Event, SeasonHunt, Challenge, LiveEvent, Promotion, Sale, AdReward, Calendar }
