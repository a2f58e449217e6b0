/*
 * Builds the event for one step on a way of several, or for leaving that way, when there is no
 * step to tell. Both public forms of Configure end in the private one, which takes a step that may
 * be null.
 */
using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

/// <summary>One step of several that lead somewhere.</summary>
public class SessionAppStepDataEvent() : AnalyticsDataEvent("app_step")
{
    public const string TypeKey = "type", SubTypeKey = "sub_type", StepNumber = "step_no", TotalStepsKey = "steps";

    /// <summary>
    /// The cast picks the private overload. Without it the call would choose this same method and
    /// never end.
    /// </summary>
    public SessionAppStepDataEvent Configure(string type, string subType, int step, int totalSteps) => Configure(type, subType, (int?)step, totalSteps);

    /// <summary>For a way that was left.</summary>
    public SessionAppStepDataEvent Configure(string type, string subType, int totalSteps) => Configure(type, subType, null, totalSteps);

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(TypeKey)
        .AddMandatoryNonNull<string>(SubTypeKey)
        .AddMandatoryNonNull<int>(TotalStepsKey)
        .Add<int>(StepNumber, isMandatory: false, mayBeNull: true);

    private SessionAppStepDataEvent Configure(string type, string subType, int? step, int totalSteps)
    {
        // The step is not always written again below, so one from an earlier use must not stay
        // behind.
        Clear();
        AddParameter(TypeKey, type);
        AddParameter(SubTypeKey, subType);
        // Only null leaves the key out; step 0 is sent. Step 2 of 5 gives step_no 2 and steps 5, a
        // way that was left gives steps 5 alone.
        if (step is { } number) AddParameter(StepNumber, number);
        AddParameter(TotalStepsKey, totalSteps);
        return this;
    }
}
