/*
 * Reports what happens to a player's profile: its creation, a taken-over save, a link to a social
 * provider and warnings. Most values are texts, taken from public constants or enum names, so that
 * callers and reports agree on the spelling. Warnings about cross promotion have ready-made
 * helpers that return a new, filled event.
 */
using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

/// <summary>
/// Reported as "account_created", with the profile's id sent as the user id.
/// </summary>
public sealed class NewProfileCreatedDataEvent() : AnalyticsDataEvent("account_created")
{
    public const string UserID = "user_id";

    public NewProfileCreatedDataEvent Configure(string? profileId)
    {
        Clear();
        AddParameter(UserID, profileId);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().AddMandatoryNonNull<string>(UserID);
}

/// <summary>The progress of an earlier version was taken over.</summary>
public sealed class SaveGameTransferEvent() : AnalyticsDataEvent("save_game_transfer")
{
    public const string TransferLocalDescription = "Local", TransferCloudDescription = "Cloud", Status = "status", Transfer = "transfer";

    /// <summary>
    /// The member names are sent as text, so renaming one changes the reported status.
    /// </summary>
    public enum TransferStatus { None, Requested, Failed, Successful }

    public SaveGameTransferEvent Configure(bool isCloud, TransferStatus status)
    {
        Clear();
        // The flag becomes a word: true gives "Cloud" and false gives "Local".
        AddParameter(Transfer, isCloud ? TransferCloudDescription : TransferLocalDescription);
        AddParameter(Status, status.ToString());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(Transfer)
        .AddMandatoryNonNull<string>(Status);
}

public sealed class SocialProviderLinkEvent() : AnalyticsDataEvent("social_link_requested")
{
    /// <summary>
    /// The first three are statuses to pass to Configure, the last two are parameter names.
    /// </summary>
    public const string AccountLinkedStatusDescription = "account_linked", AccountUnlinkedStatusDescription = "account_unlinked",
        LinkFailedStatusDescription = "linking_failed", SocialProvider = "social_provider", Status = "status";

    /// <summary>
    /// The event's name speaks of a request, but the status tells how it ended, so unlinking and
    /// failed linking are sent under the same name.
    /// </summary>
    public SocialProviderLinkEvent Configure(string provider, string status)
    {
        Clear();
        AddParameter(SocialProvider, provider);
        AddParameter(Status, status);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(SocialProvider)
        .AddMandatoryNonNull<string>(Status);
}

/// <summary>Something went wrong that the player may have seen.</summary>
public sealed class WarningDataEvent() : AnalyticsDataEvent("warning")
{
    /// <summary>
    /// The codes are sent as the warning's value, so a new failure needs a number of its own.
    /// </summary>
    public const int ErrorCrossPromoLoadFailed = 1000, ErrorCrossPromoRenderFailed = 1001;
    public const string CrossPromoType = "xp", CrossPromoCreativeLoadFailedSubType = "creative_load_fail",
        ParameterType = "type", ParameterSubType = "sub_type", ParameterError = "value";

    public static WarningDataEvent AsCrossPromoFailedToLoad() => AsCrossPromo(ErrorCrossPromoLoadFailed);
    public static WarningDataEvent AsCrossPromoFailedToRender() => AsCrossPromo(ErrorCrossPromoRenderFailed);

    public WarningDataEvent Configure(string type, string subType, int error)
    {
        // Has to run before the error is added, because the shorter form clears the parameters.
        Configure(type, subType);
        AddParameter(ParameterError, error);
        return this;
    }

    /// <summary>
    /// Used alone, it leaves the error out entirely, which the validator allows.
    /// </summary>
    public WarningDataEvent Configure(string type, string subType)
    {
        Clear();
        AddParameter(ParameterType, type);
        AddParameter(ParameterSubType, subType);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(ParameterType)
        .AddMandatoryNonNull<string>(ParameterSubType)
        .Add<int>(ParameterError, isMandatory: false, mayBeNull: true);

    /// <summary>
    /// Both failures share the type "xp" and the subtype "creative_load_fail". Just the value tells
    /// them apart: 1000 for loading and 1001 for rendering.
    /// </summary>
    private static WarningDataEvent AsCrossPromo(int error) => new WarningDataEvent().Configure(CrossPromoType, CrossPromoCreativeLoadFailedSubType, error);
}
