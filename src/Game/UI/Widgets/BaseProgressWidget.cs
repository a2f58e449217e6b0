/*
 * Shows reward progress as a bar, a text and a set of elements that depends on the visual state. A
 * run is shown in two calls: PrepareProgressAnimation puts up the earlier snapshot and listens for
 * the end of the bar's movement, then AnimateProgress starts it. While the bar moves, OnUpdate
 * derives the text from the displayed value; when it ends, HandleDoneAnimating shows the current
 * progress at once. Subclasses supply both progress values and choose the state in
 * UpdateProgressState, which SetState calls before it refreshes the elements.
 */
using System.Text;
using MAVRO.Base.Texts;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Widgets;

/// <summary>Where the player stands on the way to the next reward.</summary>
public interface IRewardProgress
{
    long AbsoluteProgress { get; }
    int PreviousRewardTarget { get; }
    int NextRewardTarget { get; }
    bool HasUnclaimedReward { get; }
}

public enum ProgressVisualState { Default, ClaimableReward, TimeGated, Completed, Expired, NoData }

/// <summary>What shows in a state only.</summary>
[Authored]
public sealed class ProgressVisualStateElements
{
    public ProgressVisualState State;
    public SceneObject[] Elements = [];

    public void SetActive(bool active)
    {
        foreach (var element in Elements) element.Active = active;
    }
}

/// <summary>A bar from the last reward to the next. After a run it moves from where it was before, over the reward if there was one.</summary>
public abstract class BaseProgressWidget : Component
{
    public const char ProgressSeparator = '/';

    [Authored] private Label _progressLabel;
    [Authored] private ProgressBar _progressBar;
    [Authored] private event Action? _onClicked;
    [Authored] private ProgressVisualStateElements[] _progressVisuals = [];
    [Authored] private ClipPlayer? _animation;
    [Authored] private AnimationClip? _claimButtonPopClip;

    private readonly StringBuilder _progressStringBuilder = new();
    /// <summary>
    /// Kept so that OnEnabled can draw the bar again, since UpdateVisibleElements skips it while it
    /// is inactive.
    /// </summary>
    private IRewardProgress? _lastDisplayedProgress;
    private int _currentBarTarget;
    private bool _syncProgressText;

    protected ProgressVisualState _progressState;

    public IRewardProgress? CurrentProgress { get; private set; }

    /// <summary>As it is now, at once.</summary>
    public void ShowProgress()
    {
        var progress = GetCurrentProgress();
        if (progress == null || !HasAnyProgress(progress))
        {
            ForceVisualState(ProgressVisualState.NoData);
            return;
        }
        _lastDisplayedProgress = progress;
        Show(progress);
    }

    /// <summary>As it was before the run.</summary>
    public void PrepareProgressAnimation()
    {
        if (GetLastProgressSnapshot() is not { } snapshot)
        {
            ForceVisualState(ProgressVisualState.NoData);
            return;
        }
        Show(snapshot);
        if (_progressState == ProgressVisualState.ClaimableReward) StopClaimButtonAnimation();
        // Removing first keeps a single subscription when this is called twice without a run
        // between.
        _progressBar.OnDoneAnimating -= HandleDoneAnimating;
        _progressBar.OnDoneAnimating += HandleDoneAnimating;
    }

    /// <param name="forcedDuration">Below zero: by the way to go.</param>
    public void AnimateProgress(float forcedDuration)
    {
        if (GetLastProgressSnapshot() is not { } snapshot || GetCurrentProgress() is not { } current) return;
        _lastDisplayedProgress = current;
        // Once the old target is reached, the old bar is filled first and the current range
        // follows in HandleDoneAnimating. With a snapshot of 80 in the range 50 to 100 and 120
        // now, the bar runs from 30/50 to 50/50 before the current range appears.
        var isFull = current.AbsoluteProgress >= snapshot.NextRewardTarget;
        ShowProgress(isFull ? snapshot : current, forcedDuration, immediate: false, forceFill: isFull);
    }

    public void ShowProgress(IRewardProgress progress, float forcedDuration, bool immediate, bool forceFill)
    {
        var (relative, target) = GetProgressAndTarget(progress, forceFill);
        _progressBar.ForceAnimationTime(forcedDuration);
        _progressBar.Set(target > 0 ? relative / (float)target : 1, immediate); // nothing to go: full
        _progressBar.UpdateVisuals(immediate);
        // Must be set before the text is written, because Write takes the number after the
        // separator from here.
        _currentBarTarget = (int)target;
        _syncProgressText = !immediate;
        if (immediate) Write(_progressLabel, (int)relative);
    }

    public void ForceVisualState(ProgressVisualState state)
    {
        _progressState = state;
        RefreshVisuals();
    }

    public void PlayClaimButtonPopAnimation()
    {
        if (_claimButtonPopClip != null) _animation.OrNull()?.Play(_claimButtonPopClip.Name);
    }

    public void StopClaimButtonAnimation() => _animation.OrNull()?.Stop();

    [Authored]
    public void Click()
    {
        if (_progressState != ProgressVisualState.NoData) _onClicked.Raise();
    }

    protected abstract IRewardProgress? GetCurrentProgress();

    /// <summary>From before the run. None: there was nothing to take down.</summary>
    protected abstract IRewardProgress? GetLastProgressSnapshot();
    protected abstract bool HasAnyProgress(IRewardProgress progress);

    protected override void OnEnabled()
    {
        RefreshVisuals();
        if (_lastDisplayedProgress != null) UpdateVisibleElements(_lastDisplayedProgress);
    }

    protected override void OnUpdate()
    {
        // A displayed value of 0.5 with a target of 50 writes 25, so the number keeps step with
        // the bar.
        if (_syncProgressText) Write(_progressLabel, (int)MathF.Round(_progressBar.DisplayedValue * _currentBarTarget));
    }

    protected virtual void LoadKeyedAssetItems() { }

    protected virtual void SetState(IRewardProgress progress)
    {
        var before = _progressState;
        UpdateProgressState(progress);
        if (_progressState != before) RefreshVisuals();
        CurrentProgress = progress;
    }

    /// <summary>Finds the <see cref="_progressState"/> that fits.</summary>
    protected virtual void UpdateProgressState(IRewardProgress progress) { }

    protected virtual void UpdateVisibleElements(IRewardProgress progress)
    {
        if (_progressBar.SceneObject.ActiveInHierarchy) ShowProgress(progress, -1, immediate: true, forceFill: false);
    }

    protected virtual (long Progress, long Target) GetProgressAndTarget(IRewardProgress progress, bool forceFill)
    {
        // Both numbers count from the previous target: 130 between 100 and 150 gives 30 of 50, or
        // 50 of 50 when filled by force.
        var reached = forceFill ? progress.NextRewardTarget : progress.AbsoluteProgress;
        // The cast makes the subtraction run in long, where two int targets cannot overflow.
        return (reached - progress.PreviousRewardTarget, (long)progress.NextRewardTarget - progress.PreviousRewardTarget);
    }

    protected virtual void Write(Label label, int progress)
    {
        _progressStringBuilder.CleanAndConcat(progress).Append(ProgressSeparator).Concat(_currentBarTarget);
        label.SetText(_progressStringBuilder);
    }

    private void Show(IRewardProgress progress)
    {
        LoadKeyedAssetItems();
        SetState(progress);
        UpdateVisibleElements(progress);
    }

    private void HandleDoneAnimating()
    {
        // Runs once per preparation. The text sync is ended here because ShowProgress may stop at
        // NoData without touching it.
        _progressBar.OnDoneAnimating -= HandleDoneAnimating;
        _syncProgressText = false;
        ShowProgress();
    }

    private void RefreshVisuals()
    {
        // All go off before one entry goes on, so an element shared by two states stays on in the
        // end. The last entry for the state wins, and a state without an entry leaves them all
        // off.
        foreach (var visuals in _progressVisuals) visuals.SetActive(false);
        Array.FindLast(_progressVisuals, visuals => visuals.State == _progressState)?.SetActive(true);
    }
}
