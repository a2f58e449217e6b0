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

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;
}
