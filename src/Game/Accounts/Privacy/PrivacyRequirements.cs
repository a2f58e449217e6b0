using MAVRO.App;
using MAVRO.Base.Ads;
using MAVRO.Economy.Conditions;
using MAVRO.Engine.Device;

namespace MAVRO.Accounts.Privacy;

/// <summary>Holds for children, and for players who may be children.</summary>
public sealed class RequirementCoppa : AbstractRequirementInstance { public override bool Validate() => !AppManagers.DataProtection.IsOfSafeAge; }
public sealed class RequirementNonCoppa : AbstractRequirementInstance { public override bool Validate() => AppManagers.DataProtection.IsOfSafeAge; }

/// <summary>What the player has answered when asked whether they may be followed.</summary>
public sealed class RequirementATTPermission(RequirementData data) : RequirementWithOperatorIntInstance((int)ToStatus(data.Value), data.Operation)
{
    private const string ATTShownPrompt = "ATTShownPrompt";

    public override bool Validate() => Compare(Stage.Current.Part<Preferences>().GetInt(ATTShownPrompt));

    private static ATTrackingManagerAuthorizationStatus ToStatus(string? name) => Enum.TryParse<ATTrackingManagerAuthorizationStatus>(name, out var status) ? status : default;
}
