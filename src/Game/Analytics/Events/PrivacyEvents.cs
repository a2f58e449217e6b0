/*
 * Reports the player's answers about privacy: consent, data handling, age, tracking and the
 * deletion of an account. The events are filled by the caller with the outcome and don't store or
 * change a choice themselves. Some outcomes are sent as text and others as numbers, and the
 * validators say which.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Validation;
using MAVRO.Base.Ads;

namespace MAVRO.Analytics.Events;

public sealed class DataConsentEvent() : AnalyticsDataEvent("data_consent")
{
    /// <summary>
    /// The first three are values that may be sent, and Outcome is the name they are sent under.
    /// </summary>
    public const string Given = "Given", Refused = "Refused", NotAsked = "NotAsked", Outcome = "outcome";

    /// <summary>
    /// Lets this event be told even of players who refused, which is the very answer it may carry.
    /// </summary>
    public override bool IsAnonymous => true;

    public DataConsentEvent Configure(ConsentStatus status)
    {
        Clear();
        switch (status)
        {
            // Default and NotAsked are reported alike, as "NotAsked". A status without a case here
            // would leave the event with no outcome at all.
            case ConsentStatus.Default or ConsentStatus.NotAsked: AddParameter(Outcome, NotAsked); break;
            case ConsentStatus.Given: AddParameter(Outcome, Given); break;
            case ConsentStatus.Refused: AddParameter(Outcome, Refused); break;
        }
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(Outcome);
}

public sealed class DataHandlingEvent() : AnalyticsDataEvent("data_handling")
{
    /// <summary>
    /// Three actions to choose from and the parameter's name. Configure takes any text, so callers
    /// should use these constants.
    /// </summary>
    public const string TermsOfUse = "TermsOfUse", PrivacyPolicy = "PrivacyPolicy", Confirm = "Confirm", Action = "action";

    public DataHandlingEvent Configure(string action)
    {
        Clear();
        AddParameter(Action, action);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(Action);
}

public sealed class AgeDefinedDataEvent() : AnalyticsDataEvent("age_gate")
{
    public const string Age = "age";

    public AgeDefinedDataEvent Configure(int age)
    {
        Clear();
        AddParameter(Age, age);
        return this;
    }

    /// <summary>
    /// The range is stated for the validator. Configure sends the age as it gets it and doesn't
    /// bring it within 1 to 65.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<int>(Age, new PropertyValidatorBetween(1, 65));
}

/// <summary>The system is about to ask whether the player may be tracked.</summary>
public sealed class ATTPromptShow() : AnalyticsDataEvent("att_prompt_show")
{
    public ATTPromptShow Configure()
    {
        // There are no details to fill in, but the event id added by an earlier sending has to go
        // before the event is used again.
        Clear();
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new();
}

public sealed class ATTPromptResponse() : AnalyticsDataEvent("att_prompt_response")
{
    public const string Outcome = "outcome";

    public ATTPromptResponse Configure(ATTrackingManagerAuthorizationStatus status)
    {
        Clear();
        // Sent as the status's number, unlike the consent event, which uses text under the same
        // parameter name.
        AddParameter(Outcome, (int)status);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<int>(Outcome);
}

/// <summary>One step on the way to a deleted account.</summary>
public sealed class AccountDeletionDataEvent : SessionAppStepDataEvent
{
    /// <summary>
    /// Names for the steps of a deletion. The class adds nothing else, and its behaviour comes from
    /// its base class.
    /// </summary>
    public const string AccountDeletion = "account_deletion", AccountDeletionPending = "account_deletion_pending",
        AccountDeletionComplete = "account_deletion_complete", Settings = "settings", ProceedConfirmation = "proceed_confirmation",
        Confirmation = "confirmation", Cancel = "cancel";
}
