/*
 * Measures a milestone against the run and picks the localized texts for it. Subclasses supply the
 * current amount through GetCurrent and report changes through NotifyUpdated; from the amount come
 * the missing difference, IsReached and the numbers in the texts. The challenge is looked up once,
 * when the provider is made, and decides between words of its own and general ones.
 */
using System.Globalization;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;

namespace MAVRO.Run.Milestones;

/// <summary>Follows the run towards a milestone: how far it is, and the words for it.</summary>
public abstract class MilestoneProvider
{
    public const string DefaultChallengeReviveKey = "generic_challenge_description";
    private const string CoinsReviveKey = "generic_coins_description";

    private readonly ReviveHintData _reviveHintData = ReviveHintData.Default;
    private readonly ChallengeInstanceData? _challenge;

    protected MilestoneProvider(Milestone milestone)
    {
        (Data, _challenge) = (milestone, AppManagers.Challenges.GetChallenge(milestone.ChallengeID));
        // An empty group would otherwise be filed under its empty name, while MilestoneDictionary
        // looks for it under the default one.
        if (string.IsNullOrEmpty(milestone.DisplayData.GroupId)) milestone.DisplayData.GroupId = MilestoneDisplayData.DefaultMilestoneGroupId;
    }

    public event Action? OnMilestoneUpdated;

    public Milestone Data { get; }
    /// <summary>
    /// The difference stops at zero: 620 done of 500 gives 0, not -120, so a target that is passed
    /// still counts as reached.
    /// </summary>
    public bool IsReached => GetDifference() == 0;

    protected static LocalizationManager Texts => AppManagers.Localization;

    public abstract void StartListening();
    public abstract void StopListening();

    /// <summary>How much is missing to the target.</summary>
    public long GetDifference() => (long)Math.Max(0, (float)(Data.Target - GetCurrent()));
    public string GetAnalyticsReviveType() =>
        Data.MilestoneType is MilestoneType.TopRun or MilestoneType.Leaderboard ? Data.MilestoneType.ToString() : Data.ChallengeID ?? "";
    public string? GetImageID() => Data.DisplayData.ImageId;
    public MetaPlayer? GetPlayer() => Data.Player;

    public string GetLocalizedTitle() => _challenge is { Default: false }
        ? Texts.FormatString(Data.DisplayData.TitleTextKey ?? "", ChallengeTitle)
        : Texts.GetString(Data.DisplayData.TitleTextKey);
    public string GetLocalizedReviveHintHeadline() => Texts.GetString(_reviveHintData.HeadlineTextKey);
    public string GetLocalizedMilestoneReachedHeadline() => Texts.GetString(_reviveHintData.MilestoneReachedHeadlineTextKey);
    public string GetLocalizedMilestoneReachedDescription() => Texts.GetString(_reviveHintData.MilestoneReachedDescriptionTextKey);

    /// <summary>A challenge may have words of its own.</summary>
    /// <param name="numberFormat">What stands around the way that is left.</param>
    public string GetLocalizedReviveHintDescription(string numberFormat)
    {
        if (string.IsNullOrEmpty(Data.ChallengeID)) return Texts.GetString(_reviveHintData.DescriptionTextKey);
        // The elite's hint comes first, once the better of this run's amount and the challenge's
        // score meets the highest requirement while the elite is still locked. Otherwise the key
        // comes from the challenge's id.
        var own = EliteHint is { Length: > 0 } elite
            ? LocalizationHelper.GetReviveCommunicationKey(elite)
            : LocalizationHelper.GetReviveCommunicationDescription(Data.ChallengeID);
        // Just the first argument is set in numberFormat: with [{0}] a 250 becomes [250]. There
        // must be at least one argument.
        if (Texts.HasKey(own)) return Texts.FormatString(own, [Mark(Arguments[0]), .. Arguments[1..]]);
        // Without words of its own a challenge gets a shared sentence, whose plural form follows
        // the difference; if that key is missing too, the default description is used.
        var generic = LocalizationHelper.GetReviveCommunicationKey(Data.MilestoneType == MilestoneType.CoinsMilestone ? CoinsReviveKey : DefaultChallengeReviveKey);
        return Texts.HasKey(generic)
            ? Texts.FormatPlural(generic, Difference, Mark(Difference.ToFormattedNumber()), ChallengeTitle)
            : Texts.GetString(_reviveHintData.DescriptionTextKey);

        string Mark(string number) => string.Format(CultureInfo.InvariantCulture, numberFormat, number);
    }

    protected abstract long GetCurrent();
    /// <summary>
    /// C# lets just the declaring class raise an event, so subclasses go through this method.
    /// </summary>
    protected void NotifyUpdated() => OnMilestoneUpdated.Raise();

    private string[] Arguments => ChallengeWords.GetReviveScreenArguments(Difference);

    /// <summary>Those of the way it is played, where it is this run's own challenge.</summary>
    private ChallengeUIDataProvider ChallengeWords =>
        AppManagers.Scenes.GetInfo<ChallengeInfo>() is { } info && info.Challenge == _challenge ? info.ChallengeUIDataProvider : new(_challenge);

    /// <summary>
    /// Capped at 2147483647 before the cast, which would otherwise wrap a larger long to a wrong
    /// number.
    /// </summary>
    private int Difference => (int)Math.Min(GetDifference(), int.MaxValue);
    private string ChallengeTitle => Texts.GetString(AppManagers.Challenges.GetChallengeUIData(_challenge?.ChallengeID)?.HeaderTitleKey);

    /// <summary>Only for who has done everything else in the challenge.</summary>
    private string? EliteHint =>
        _challenge is { EliteChallenge: { Unlocked: false } elite } && Math.Max(GetCurrent(), _challenge.CurrentScore) >= _challenge.GetHighestRequirement()
            ? elite.ReviveHint
            : null;
}
