using MAVRO.Content.Localization;
using MAVRO.Run.Scoring;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>One thing that adds to the multiplier of a courier or a board.</summary>
public class ScoreMultiplierInfoWidget : Component
{
    [Authored] private AddedMultiplierWidget _multiplier;

    public virtual void SetData(AddedScoreMultiplier multiplier) => _multiplier.SetMultiplier(multiplier.Value);
}

/// <summary>A multiplier that comes from an event: which, and for how long.</summary>
public sealed class EventScoreMultiplierWidget : ScoreMultiplierInfoWidget
{
    [Authored] private RichTextLocalized _eventNameLabel;
    [Authored] private UITimeIndicator _timeIndicator;

    public override void SetData(AddedScoreMultiplier multiplier)
    {
        base.SetData(multiplier);
        var live = (EventScoreMultiplier)multiplier;
        _eventNameLabel.SetText(live.GetEventName);
        _timeIndicator.SetTargetTime(live.GetExpiryDate());
    }
}
