/*
 * Lets requirements ask about letters: whether any in the box is unread, or whether a local one is
 * marked as seen in the profile.
 */
using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.LiveEvents.MailBox;

public sealed class RequirementHasAnyMail : AbstractRequirementInstance { public override bool Validate() => AppManagers.MailBox.GetUnreadCount() > 0; }
public sealed class RequirementHasReadMailId(RequirementData data) : AbstractRequirementInstance { public override bool Validate() => Profile.UISeen.LocalMailsSeen.GetValueOrDefault(data.Value ?? ""); }
