namespace MAVRO.UI.Tooltips;

/// <summary>Which template shows a tooltip.</summary>
public enum TooltipIdentifier
{
    None, GenericClickable, GenericDismissable, GenericTimer, GenericDouble, CoinMeterAwardCenter, CoinMeterAwardRight,
    TopRunBracketReward, ScoreMultiplier, EliteChallenge, GenericLine, GenericCaption,
}

/// <summary>The spots of screens that hints of the game data can point at.</summary>
public enum TooltipLocation
{
    Other, Mailbox, ShopButton, TopRunButton, EventsButton, SeasonHuntButton, SettingsButton, MeButton, CalendarButton, MissionsButton,
}

/// <summary>Where the arrow sits on the bubble.</summary>
public enum TooltipArrowAnchor { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleRight, BottomLeft, BottomCenter, BottomRight }

/// <summary>The template of a kind.</summary>
[Authored]
public sealed class TooltipMapping
{
    public TooltipIdentifier ID;
    public TooltipTemplate Tooltip = null!;
}
