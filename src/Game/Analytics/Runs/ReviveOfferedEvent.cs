/*
 * Describes one revive offer: what was on offer, what the player chose, and the hint shown with
 * it. Configure clears the reused instance, fills it from the choice and returns it for logging,
 * while GetValidator states which parameters must be present and which may be null. The parameter
 * names are written out in both, so a change to one needs the same change in the other.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;
using MAVRO.Run.Revive;

namespace MAVRO.Analytics.Runs;

/// <summary>Goals that the offer may speak of. Only the player's best score is told.</summary>
public enum ReviveHintType { None, HighScore, DailyChallenge, CoinMeter, CityChallege }

/// <summary>What the player was offered after a crash. One revive may tell of several offers.</summary>
public sealed class ReviveOfferedEvent() : AnalyticsDataEvent("revive_offered")
{
    /// <summary>
    /// Parameters that Configure sends as text. The validator loops over these names, so each must
    /// match one added there.
    /// </summary>
    private static readonly string[] _texts = ["revived", "revive_choice", "key_revive_offered", "ad_revive_offered", "bonus_revive_offered"];

    /// <param name="hintValue">What is missing to the goal that the hint names.</param>
    public ReviveOfferedEvent Configure(ReviveChoiceInfo info, int gameNumber, int runNumber, bool hasHint, string? hintType, long hintValue)
    {
        // The controller uses one instance for all offers, so the values of the previous one have
        // to go first.
        Clear();
        AddParameter(GameNumber, gameNumber);
        AddParameter(RunNumber, runNumber);
        // Booleans go out as the words "True" and "False" here, unlike communication_offered,
        // which is validated as a number.
        AddParameter("revived", info.Revived.ToString());
        AddParameter("revive_choice", info.Choice.ToString());
        AddParameter("key_revive_offered", info.KeyReviveOffered.ToString());
        AddParameter("ad_revive_offered", info.AdReviveOffered.ToString());
        AddParameter("bonus_revive_offered", info.BonusReviveOffered.ToString());
        AddParameter("communication_offered", hasHint);
        AddParameter("communication_type", hintType);
        AddParameter("communication_value", hintValue);
        // An empty id is sent as null, which the validator allows.
        AddParameter("revival_bonus", info.BonusReviveId.Length > 0 ? info.BonusReviveId : null);
        AddParameter("price", info.KeyCost);
        AddParameter("bonus_number", info.ChoiceNumber);
        AddParameter("bonus_item_count", info.AllBonusItems.Length);
        // Items "a" and "b" become "a_b"; with no items the text is empty, not null.
        AddParameter("bundle_id", string.Join('_', info.AllBonusItems));
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator()
    {
        // Mandatory and nullable are separate matters: such a parameter has to be present even
        // when its value is null, which is why Configure adds nulls instead of leaving them out.
        var validator = new AnalyticsDataEventValidator()
            .AddMandatoryNonNull<int>(GameNumber)
            .AddMandatoryNonNull<int>(RunNumber)
            .AddMandatoryNonNull<int>("communication_offered", new PropertyValidatorAsIntBool())
            .Add<string>("communication_type", isMandatory: true, mayBeNull: true)
            .AddMandatoryNonNull<long>("communication_value")
            .Add<string>("revival_bonus", isMandatory: true, mayBeNull: true)
            .AddMandatoryNonNull<int>("price")
            .Add<int>("bonus_number", isMandatory: true, mayBeNull: true)
            .Add<int>("bonus_item_count", isMandatory: true, mayBeNull: true)
            .Add<string>("bundle_id", isMandatory: true, mayBeNull: true);
        foreach (var text in _texts) validator.AddMandatoryNonNull<string>(text);
        return validator;
    }
}
