/*
 * Keeps the player's answers about rating and the run from which to ask.
 * RequirementShouldAskForRating reads it, and the setters announce each change.
 */
using MAVRO.Profile;

namespace MAVRO.Notices.Popups;

/// <summary>Whether to ask the player for a rating.</summary>
public sealed class RateAppModel : ModelBase
{
    public const string StaticIdentifier = "rateApp", FilePath = "rate_app.json";
    public const int RunsDelayWhenPostponing = 10;

    public int AskAfterRunNumber = RunsDelayWhenPostponing;
    public bool HasRated;
    public bool NeverAskForRating;

    /// <summary>
    /// At first 9 runs are too few and 10 are enough. Having rated or refused for good rules it
    /// out, whatever the number of runs.
    /// </summary>
    public bool ShouldAskForRating(int totalRuns) => totalRuns >= AskAfterRunNumber && !HasRated && !NeverAskForRating;

    public void SetHasRated()
    {
        HasRated = true;
        NotifyChanges();
    }

    public void SetNeverAskAgain()
    {
        NeverAskForRating = true;
        NotifyChanges();
    }

    public void SetAskAfterRunNumber(int value)
    {
        AskAfterRunNumber = value;
        NotifyChanges();
    }

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}
