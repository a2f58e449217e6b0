using MAVRO.App;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Challenges;

/// <summary>One challenge with all its prizes: the Daily Post, or a city's line.</summary>
public sealed class ChallengePopupSlice : Slice
{
    [Authored] private ChallengeTab _genericChallengeTab;

    private Action? _onClose;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (!NavigationContext!.TryGet<ChallengeStateInfo>(out var info)) return;
        _onClose = info.OnClose;
        _genericChallengeTab.Initialize(AppManagers.Challenges.GetChallenge(info.ChallengeID), info.accessEnabled);
        _genericChallengeTab.SceneObject.Active = true;
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _onClose.Raise();
    }
}
