using MAVRO.App;
using MAVRO.Economy.Conditions;
using static MAVRO.Economy.Conditions.RequirementsHelper;

namespace MAVRO.Analytics.Sessions;

/// <summary>A screen and a number, "ui_store_view,3": at least means that it was opened three times at most.</summary>
public sealed class RequirementViewCountSession(RequirementData data) : RequirementStringArrayInstance(data)
{
    private readonly int _count = ToInt(ToTexts(data.Value).ElementAtOrDefault(1));

    public override bool Validate() => RequirementsHelper.Compare(_count, AppManagers.Session.ViewWatcher.GetViewSeen(Target[0]), Operation);
}
