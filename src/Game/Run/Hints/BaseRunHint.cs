/*
 * Runs a hint through two phases, waiting and showing, on one timer that goes back to zero at each
 * change. Update moves it on and sends the hint out through Ui_ShowHint, then asks for its end
 * through Ui_HideHints; drawing is left to whoever listens. The hoverboard hint adds when to pause
 * and when to stop for good, and its Destroy takes the listeners off the global events.
 */
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Challenges.Data;
using MAVRO.Events;
using MAVRO.Run.Milestones;

namespace MAVRO.Run.Hints;

/// <summary>Shows a hint again and again: its wait, its time, its wait.</summary>
public abstract class BaseRunHint(RunHint hint)
{
    protected bool _active = true;
    private float _timer;
    private bool _showing;

    protected ChallengeInstanceData? ActiveChallenge { get; } = AppManagers.Scenes.GetInfo<ChallengeInfo>()?.Challenge;

    public virtual void Destroy() { }

    /// <summary>Once in each frame of a run.</summary>
    public void Update()
    {
        if (!_active) return;
        _timer += VantorTime.deltaTime;
        // With a wait of 5 and a show time of 3, the hint comes at 5 seconds, goes at 8 and comes
        // again at 13.
        if (_showing && _timer >= hint.VisualShowTime) Hide();
        else if (!_showing && _timer >= hint.VisualTimeBeforeShow) Show();
    }

    protected void Hide()
    {
        (_timer, _showing) = (0, false);
        EventProvider.Ui_HideHints.DispatchEvent();
    }

    protected void HideIfShowing()
    {
        if (_showing) Hide();
    }

    private void Show()
    {
        (_timer, _showing) = (0, true);
        EventProvider.Ui_ShowHint.DispatchEvent(hint);
    }
}

/// <summary>Reminds those who run that they have a board, until the challenge is done.</summary>
public sealed class HoverboardRunHint : BaseRunHint
{
    public HoverboardRunHint(RunHint hint) : base(hint)
    {
        if (ActiveChallenge?.IsComplete == true)
        {
            _active = false;
            return;
        }
        EventProvider.GlobalHoverboardStateChanged.AddListener(OnHoverboardStateChanged);
        EventProvider.MilestoneCompleted.AddListener(OnMilestoneCompleted);
    }

    public override void Destroy()
    {
        HideIfShowing();
        _active = false;
        EventProvider.GlobalHoverboardStateChanged.RemoveListener(OnHoverboardStateChanged);
        EventProvider.MilestoneCompleted.RemoveListener(OnMilestoneCompleted);
    }

    private void OnHoverboardStateChanged(bool isOnBoard)
    {
        _active = !isOnBoard;
        // Called even if nothing is showing, because Hide also resets the timer: after the ride
        // the full wait starts anew.
        if (isOnBoard) Hide();
    }

    private void OnMilestoneCompleted(Milestone milestone)
    {
        if (ActiveChallenge is not { } challenge) return;
        var isItsOwn = string.Equals(milestone.ChallengeID, challenge.ChallengeID, StringComparison.OrdinalIgnoreCase);
        // With requirements of 100, 500 and 1000, just the milestone at 1000 ends the hint.
        if (isItsOwn && milestone.Target >= challenge.GetHighestRequirement()) Destroy();
    }
}
