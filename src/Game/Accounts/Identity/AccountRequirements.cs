/*
 * Lets conditions depend on the player's linked accounts: AuthManager's constructor registers
 * these types with RequirementsFactory, and each Validate asks AppManagers.Auth anew, so nothing
 * is remembered here.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.Accounts.Identity;

public sealed class RequirementHasSocialProviders : AbstractRequirementInstance { public override bool Validate() => AppManagers.Auth.SocialIntegration.GetAllowedProviders().Count > 0; }
public sealed class RequirementFacebookAllowed : AbstractRequirementInstance { public override bool Validate() => AppManagers.Auth.SocialIntegration.IsProviderAllowed(AuthProvider.Facebook); }
/// <summary>
/// Also holds for a linked account while the player is signed out there, if the provider gives
/// friends.
/// </summary>
public sealed class RequirementNotFacebookConnected : AbstractRequirementInstance { public override bool Validate() => !AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook); }
public sealed class RequirementNoSocialConnection : AbstractRequirementInstance { public override bool Validate() => !AppManagers.Auth.IsConnectedToAnyProvider(); }
