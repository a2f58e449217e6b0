/*
 * Runs the tutorial of the first run: it shows swipe arrows, records finished steps in the
 * profile, and replaces death with a rewind. For a rewind, SetDeathCause and
 * PlayerReachedCheckpoint supply the cause and the place, RewindToLastCheckpoint starts it, and
 * UpdateRewind has to be called each frame until FinishRewind hands the character back to running.
 * While _rewinding is set, no arrows appear. The hoverboard lesson runs beside this and ends
 * either by its own step or by the board being switched on.
 */
using MAVRO.Analytics.Attribution;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Base.Numbers;
using MAVRO.Events;
using MAVRO.Run.TimeScales;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Stumble;

namespace MAVRO.Missions.Tutorial;

/// <summary>Leads a new player through the first run: arrows, no deaths but new tries, and a first ride for free.</summary>
public sealed class MainTutorialSystem : DataThemeSystem<MainTutorialSystemData, TutorialSystem>, TutorialSystem
{
    private const float EaseBackTime = 2;

    private readonly FTUEStepEvent _hoverboardFTUEEvent = new();

    /// <summary>Moves with the world, so it is asked for its place when it is needed.</summary>
    private SceneObject? _lastCheckpoint;
    /// <summary>
    /// Made when the first arrow is needed, and again if the old one is no longer alive.
    /// </summary>
    private TutorialArrow? _arrow;
    /// <summary>
    /// Null until RewindToLastCheckpoint sets it; UpdateRewind stays away from it because
    /// _rewinding is false until then.
    /// </summary>
    private CharacterInfo _character = null!;
    private DeathCause _lastDeathCause;
    /// <summary>
    /// Where the fall ends and the glide begins, and the speed per axis that SmoothStep carries
    /// from one frame to the next.
    /// </summary>
    private Vector3 _stumbleGroundPos, _fallVelocity;
    /// <summary>
    /// Seconds since the rewind began, covering the fall, the lying and the glide.
    /// </summary>
    private float _time;
    private bool _rewinding;

    public ListenerList<Action> TutorialCompleted { get; } = new();
    public ListenerList<Action> PlayerRewindTriggered { get; } = new();

    public bool IsRunTutorialActive => !Progress.RunTutorialCompleted;
    /// <summary>
    /// Stays true after the run tutorial is completed, until the final hoverboard nudge has been
    /// shown too.
    /// </summary>
    public bool ShowTutorialUI => IsRunTutorialActive || ShouldShowFinalHoverboardNudge;
    /// <summary>
    /// A completed tutorial is enough by itself, so a profile without the separate flag isn't kept
    /// from the board.
    /// </summary>
    public bool HoverboardAllowed => Progress.HoverboardAllowed || Progress.RunTutorialCompleted;
    public bool IsShowingHoverboardTutorialUI { get; set; }
    public bool ShouldShowFinalHoverboardNudge => !Progress.FinalHoverboardNudgeShown;

    private static TutorialModel Progress => AppManagers.Profiles.Current.Tutorial;

    public override void Setup()
    {
        Listen(EventProvider.Tutorial_ArrowUp, ShowArrowUp);
        Listen(EventProvider.Tutorial_ArrowDown, ShowArrowDown);
        Listen(EventProvider.Tutorial_ArrowLeft, ShowArrowLeft);
        Listen(EventProvider.Tutorial_ArrowRight, ShowArrowRight);
        Listen(EventProvider.Powerup_StateChanged, OnPowerupStateChanged);
        // The lesson that slowed the game ends without its last step.
        Listen(EventProvider.State_PlayerQuitRun, () => TimeScaleController.ChangeTimeScale(TimeScaleKey.HoverboardTutorial, 1, 0));
    }

    /// <summary>
    /// The arrow hangs under the camera's root and not under this system, so it is removed here;
    /// there may be none yet.
    /// </summary>
    public override void Destroy()
    {
        _arrow.OrNull()?.SceneObject.Destroy();
    }

    public void PlayerReachedCheckpoint(SceneObject checkpoint) => _lastCheckpoint = checkpoint;
    /// <summary>
    /// Has to come before RewindToLastCheckpoint, which shows the fake death with this cause.
    /// </summary>
    public void SetDeathCause(DeathCause cause) => _lastDeathCause = cause;

    /// <summary>
    /// Started is only tracked; the other steps also change the profile. A step without a case
    /// throws, so a new one needs a case here.
    /// </summary>
    public void StepCompleted(TutorialStep step)
    {
        switch (step)
        {
            case TutorialStep.Started: UserAttributionManager.Instance.TrackTutorialStart(); break;
            case TutorialStep.AllowHoverboard: Progress.SetHoverboardAllowed(true); break;
            case TutorialStep.FinalNudge: HoverboardEnabledOrFinalNudgeShown(); break;
            case TutorialStep.Completed: CompleteRunTutorial(); break;
            default: throw new ArgumentOutOfRangeException(nameof(step), step, null);
        }
    }

    /// <summary>The character falls, lies there, and glides back to where it was safe.</summary>
    public void RewindToLastCheckpoint()
    {
        _rewinding = true;
        EventProvider.State_PlayerMovedStart.DispatchEvent();
        _character = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
        _character.Motor.ResetMotor(soft: true);
        // The place of the stumble, with only the height replaced: the character drops where it
        // was hit.
        _stumbleGroundPos = _character.Motor.WorldPlacerPosition with { Y = _data!.FallHeightTarget };
        _time = 0;
        _character.Stumble.ResetStumbleState();
        _character.Graphics.ShowFakeTutorialDeath(_lastDeathCause, _data.FakeReviveDelay);
        SharedSceneContext.Current?.MainCamera.SetCameraConfig(_data.RewindCameraConfig);
        PlayerRewindTriggered.Raise();
    }

    public void UpdateRewind()
    {
        if (!_rewinding) return;
        _time += VantorTime.deltaTime;
        // Until FakeReviveDelay the character falls for FakeFallTime and then lies still. A fall
        // time longer than the delay would be cut short by the glide.
        if (_time < _data!.FakeReviveDelay)
        {
            if (_time < _data.FakeFallTime) Fall();
            return;
        }
        // The glide's share of RewindTime, from 0 to 1. With a delay of 1 and a rewind of 2
        // seconds, time 1.5 gives 0.25, which the curve below turns into about 0.16: it starts and
        // ends gently.
        var progress = (_time - _data.FakeReviveDelay) / _data.RewindTime;
        if (progress >= 1) FinishRewind();
        else Place(Vector3.Lerp(_stumbleGroundPos, CheckpointPosition, progress * progress * (3 - 2 * progress)));
    }

    /// <summary>Without one it goes on where it fell.</summary>
    private Vector3 CheckpointPosition => _lastCheckpoint.OrNull()?.Transform.Position ?? _stumbleGroundPos;

    /// <summary>
    /// Moves a step nearer to the ground position each frame, each axis with its own speed.
    /// </summary>
    private void Fall()
    {
        var at = _character.Motor.WorldPlacerPosition;
        Place(new(
            SmoothStep.Next(at.X, _stumbleGroundPos.X, _data!.FakeFallTime, ref _fallVelocity.X),
            SmoothStep.Next(at.Y, _stumbleGroundPos.Y, _data.FakeFallTime, ref _fallVelocity.Y),
            SmoothStep.Next(at.Z, _stumbleGroundPos.Z, _data.FakeFallTime, ref _fallVelocity.Z)));
    }

    private void Place(Vector3 position) => _character.Motor.Teleport(position);

    private void FinishRewind()
    {
        _rewinding = false;
        // The last step of the glide stops short of 1, so the character is put exactly on the
        // checkpoint before it runs again.
        Place(CheckpointPosition);
        var motor = _character.Motor;
        motor.SwitchState<RunningState>();
        motor.NotifyLanding();
        motor.CanAccelerateForward = true;
        // Answers the State_PlayerMovedStart sent when the rewind began; the camera likewise gets
        // back the settings it had to give up.
        EventProvider.State_PlayerMovedEnd.DispatchEvent();
        SharedSceneContext.Current?.MainCamera.ResetCameraConfig();
    }

    private void CompleteRunTutorial()
    {
        Progress.MarkTutorialAsCompleted(AppCore.Time.ClientTime);
        UserAttributionManager.Instance.TrackTutorialEnd();
        TutorialCompleted.Raise();
    }

    /// <summary>
    /// Reached from the FinalNudge step and from switching on a board, whichever comes first. A
    /// second call finds the nudge already marked and doesn't write it again.
    /// </summary>
    private void HoverboardEnabledOrFinalNudgeShown()
    {
        // Time is eased back to normal speed only where the game data forces the lesson; without
        // that data it is left alone.
        if (GameDataManager.Instance.General is { ForceTutorialHoverboardInteraction: true })
            TimeScaleController.ChangeTimeScale(TimeScaleKey.HoverboardTutorial, 1, EaseBackTime);
        if (ShouldShowFinalHoverboardNudge) Progress.SetFinalHoverboardNudgeShown(true);
    }

    private void OnPowerupStateChanged(PowerupStateData power)
    {
        // Other powers, and the board being switched off, have no part in the lesson.
        if (power is not { Type: PowerType.DefaultBoard, Enabled: true }) return;
        // Logged only if the board was used while the lesson was on screen; the nudge counts as
        // shown in either case.
        if (IsShowingHoverboardTutorialUI) AppManagers.Analytics.LogEvent(_hoverboardFTUEEvent.Configure(FTUEStep.UseHoverboard));
        HoverboardEnabledOrFinalNudgeShown();
    }

    /// <summary>
    /// Angles are in degrees with up as 0: right is 90, left -90.
    /// </summary>
    private void ShowArrowUp() => ShowArrow(0);
    private void ShowArrowDown() => ShowArrow(180);
    private void ShowArrowLeft() => ShowArrow(-90);
    private void ShowArrowRight() => ShowArrow(90);

    private void ShowArrow(float angle)
    {
        // An arrow during the rewind would ask for a move the player can't make, and without a
        // camera root there is nowhere to hang it.
        if (_rewinding || SharedSceneContext.Current?.MainCamera.ArrowRoot is not { } root) return;
        if (!_arrow.IsAlive()) _arrow = _data!.ArrowTemplate.Copy(root.SceneObject);
        _arrow!.ShowArrow(angle);
    }
}
