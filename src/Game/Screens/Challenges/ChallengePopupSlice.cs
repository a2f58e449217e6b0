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
        var info = NavigationContext!.TryGet<ChallengeStateInfo>(out var given) ? given : null; // an old letter may lead to a line that is over
        _onClose = info?.OnClose;
        _genericChallengeTab.Initialize(AppManagers.Challenges.GetChallenge(info?.ChallengeID), info is { accessEnabled: true });
        _genericChallengeTab.SceneObject.Active = true;
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _onClose.Raise();
    }
}
