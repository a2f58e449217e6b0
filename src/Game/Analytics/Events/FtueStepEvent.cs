/*
 * Reports a new player's first steps, one step per event, by sending the name of an enum member.
 */
using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

/// <summary>What a new player does for the first time. Reports know the names.</summary>
public enum FTUEStep
{
    /// <summary>
    /// Renaming a member changes the text that is sent, while for this event their order and
    /// numbers don't matter.
    /// </summary>
    None, TapToPlay, Jump1, Jump2, Roll1, Roll2, Left1, Right1, Right2, Left2, FirstHighScore, UseHoverboard,
    TokenBoxPopup, TokenBoxClaimed, GreatRun, ConnectAndCollect, NeedHelpHoverboards, PlayWithFriends,
    RateVantorZolters, GetHigherScores, DataHandleShown, SyncProgress
}

public sealed class FTUEStepEvent() : AnalyticsDataEvent("ftue_step")
{
    private const string Step = "step";

    public FTUEStepEvent Configure(FTUEStep step)
    {
        Clear();
        // ToString gives the member's name, so TapToPlay is sent as "TapToPlay" and not as 1.
        AddParameter(Step, step.ToString());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(Step);
}
