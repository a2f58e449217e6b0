/*
 * Follows one power, or a plain duration variable, and shows what is left of it as a bar with a
 * count. Initialize must run first: it looks up the variables and the power system, picks up a
 * power already under way and starts listening. After that events show the indicator, and OnUpdate
 * moves the bar, plays the animations and hides it when nothing is left. Shown and Hidden tell
 * listeners about each change, and _activePower decides which source the bar reads.
 */
using System.Globalization;
using MAVRO.App.Scenes;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Powers;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Display;

/// <summary>How much is left of one kind of power. It stays away while there is none.</summary>
public sealed class PowerupIndicator : Component
{
    private const string CooldownAnim = "PowerupCooldown";

    [Authored] private SceneObject _rootObject;
    [Authored] private Label? _countLabel;
    [Authored] private ProgressBar _durationBar;
    [Authored] private SceneObject _durationBarObject;
    [Authored] private IntVariableId _powerUpCountVariableId;

    /// <summary>For what isn't a power, like the head start.</summary>
    [Authored] private FloatVariableId _durationVariableId;
    [Authored] private ClipPlayer? _cooldownAnimation;

    /// <summary>Plays in the last seconds.</summary>
    [Authored] private UIAnimation? _uiAnimation;
    [Authored] private string _powerId = "";
    [Authored] private float _finishAnimationTime = 3;
    [Authored] private PowerType _triggerPowerType;
    /// <summary>
    /// Holds what Initialize listens to. It is ended before listening anew and when the component
    /// is destroyed.
    /// </summary>
    private readonly Listening _inThisRun = new();
    private GlobalFloat? _durationVariable;
    private GlobalInt? _powerUpCountVariable;
    private PowerSystem? _powerSystem;
    /// <summary>
    /// Null while no power is followed. FillDegree then falls back to the duration variable.
    /// </summary>
    private Power? _activePower;

    public ListenerList<Action<PowerupIndicator>> Shown { get; } = new(1);
    public ListenerList<Action<PowerupIndicator>> Hidden { get; } = new(1);
    public bool IsShown { get; private set; }
    /// <summary>
    /// The power wins even when its ratio is 0, since only null falls through to the variable. With
    /// neither, the bar is empty.
    /// </summary>
    public float FillDegree => _activePower?.ActiveDurationRatio ?? _durationVariable?.Value ?? 0;
    public bool InCooldown => _activePower?.Status == Power.StatusType.OnCooldown;
    /// <summary>
    /// A cooldown keeps the indicator up although its bar is empty.
    /// </summary>
    public bool ShouldHideIndicator => !InCooldown && FillDegree <= 0;

    /// <summary>Finds its power in this run, and follows it. May be called again.</summary>
    public void Initialize()
    {
        // Without this a second call would leave the old listeners in place, and each event would
        // be handled twice.
        _inThisRun.End();
        _durationVariable = VariableProvider.Instance.GetFloat(_durationVariableId);
        _powerUpCountVariable = VariableProvider.Instance.GetInt(_powerUpCountVariableId);
        _powerSystem = SystemProvider.Instance.GetSystem<PowerSystem>();
        IsShown = true;
        var power = _powerSystem?.GetPower(_powerId);
        // A missing power matches none of these states and gives null, as does one that is in any
        // other state.
        _activePower = power?.Status is Power.StatusType.Active or Power.StatusType.OnCooldown or Power.StatusType.Paused ? power : null;
        UpdateCount();
        if (_powerSystem != null) _inThisRun.To(_powerSystem.OnPowerActivated, OnPowerActivated);
        if (_powerUpCountVariable != null) _inThisRun.To(_powerUpCountVariable, UpdateCount);
        _inThisRun.To(EventProvider.Powerup_StateChanged, OnPowerupStateChanged);
        // A head start has no Power to follow here, so the system is asked for it directly.
        var isHeadStart = _triggerPowerType == PowerType.Headstart && _powerSystem?.IsUsingHeadStart == true;
        var hasTimeLeft = _activePower?.ActiveDurationRatio > 0; // a paused one goes on with it
        if (isHeadStart || hasTimeLeft || InCooldown) ShowIndicator();
        else HideIndicator();
    }

    public void SetPosition(float x, float y) => ((Rect)Transform).AnchoredPosition = new(x, y);

    public void ShowIndicator()
    {
        // Root, count and bar are all set before Shown is raised, so listeners find the indicator
        // up to date. Shown is raised even if it was visible already.
        IsShown = _rootObject.Active = true;
        UpdateCount();
        _durationBarObject.Active = true;
        UpdateBar();
        Shown.Raise(this);
    }

    public void HideIndicator()
    {
        IsShown = _rootObject.Active = _durationBarObject.Active = false;
        // The cooldown clip is reset here, or the next showing could begin in the middle of its
        // look.
        StopResting();
        Hidden.Raise(this);
    }

    protected override void OnUpdate()
    {
        if (_rootObject.Active)
        {
            UpdateBar();
            // In a cooldown only the bar goes, and the rest stays until ShouldHideIndicator is
            // true.
            if (FillDegree <= 0) _durationBarObject.Active = false;
            if (ShouldHideIndicator) HideIndicator();
        }
        // Started again whenever it has run out, so the clip repeats for as long as the cooldown
        // lasts.
        if (_cooldownAnimation is { IsPlaying: false } && InCooldown) _cooldownAnimation.Play(CooldownAnim);
        if (_activePower == null) return;
        UpdateEnding(_activePower);
        // Let go only after the bar and the ending have used it in this frame. A power in cooldown
        // is kept, because InCooldown reads its status.
        if (_activePower.ActiveDurationRatio <= 0 && !InCooldown) _activePower = null;
    }

    protected override void OnDestroyed() => _inThisRun.End();

    private void UpdateBar()
    {
        _durationBar.Value = FillDegree;
        _durationBar.UpdateVisualsImmediate();
    }

    private void UpdateEnding(Power power)
    {
        if (!_uiAnimation.IsAlive()) return;
        _uiAnimation.SetPause(power.Status == Power.StatusType.Paused);
        // The ratio times the base duration gives seconds. With a base of 10 and a limit of 3, a
        // ratio of 0.25 leaves 2.5 seconds and counts as ending, while 0.5 leaves 5 and doesn't. A
        // cooldown never counts.
        var isEnding = !InCooldown && power.ActiveDurationRatio * power.Config.BaseDuration < _finishAnimationTime;
        if (isEnding && !_uiAnimation.Playing) _uiAnimation.Play();
        else if (!isEnding && _uiAnimation.Playing) StopEnding();
    }

    /// <summary>Next time it begins in full colour.</summary>
    private void StopResting()
    {
        if (_cooldownAnimation is not { IsPlaying: true }) return;
        // Rewinding and sampling come before the stop, so the first frame of the clip is applied
        // and not the one it had reached.
        _cooldownAnimation.Rewind();
        _cooldownAnimation.Sample();
        _cooldownAnimation.Stop();
    }

    private void StopEnding()
    {
        if (!_uiAnimation.IsAlive()) return;
        _uiAnimation.Stop();
        _uiAnimation.Rewind();
        // Set by hand, so the size is normal whatever frame the animation was stopped in.
        _uiAnimation.Transform.LocalScale = Vector3.One;
    }

    private void OnPowerupStateChanged(PowerupStateData state)
    {
        // Only the start is handled here. The end is seen in OnUpdate, when FillDegree reaches 0.
        if (state.Enabled && state.Type == _triggerPowerType) ShowIndicator();
    }

    private void OnPowerActivated(Power power)
    {
        // An indicator without a power id follows no activation, and lives on its variable and
        // trigger type alone.
        if (_powerId.Length == 0 || power.Config.PowerId != _powerId) return;
        _activePower = power;
        // A power taken again in its last seconds must not go on with the ending animation.
        StopEnding();
        if (IsShown) Shown.Raise(this); // its place depends on its time, which is known only now
    }

    /// <summary>
    /// Fits the variable's listener. The value passed in is ignored, as the other overload reads
    /// the variable itself.
    /// </summary>
    private void UpdateCount(int _) => UpdateCount();

    private void UpdateCount()
    {
        if (!_countLabel.IsAlive()) return;
        // Without a count variable the label is switched off instead of showing a stale number.
        _countLabel.Enabled = _powerUpCountVariable != null;
        if (_powerUpCountVariable != null) _countLabel.Text = _powerUpCountVariable.Value.ToString(CultureInfo.InvariantCulture);
    }
}
