/*
 * Builds the analytics record of one load and the rules that check it. Configure refills the same
 * instance for each report, so its caller must be done with the earlier values.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Validation;

namespace MAVRO.Content.Assets;

/// <summary>An asset was loaded, or could not be.</summary>
public sealed class AssetLoadCompletionDataEvent() : AnalyticsDataEvent("asset_load_completion")
{
    public const string AssetId = "asset_id", Result = "result", Latency = "latency";

    public AssetLoadCompletionDataEvent Configure(string id, bool success, long milliseconds)
    {
        Clear();
        AddParameter(AssetId, id);
        AddParameter(Result, success);
        AddParameter(Latency, milliseconds);
        return this;
    }

    /// <summary>
    /// The result goes in as a bool but is checked as an int, through the validator for such flags.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(AssetId)
        .AddMandatoryNonNull<int>(Result, new PropertyValidatorAsIntBool())
        .AddMandatoryNonNull<long>(Latency);
}
