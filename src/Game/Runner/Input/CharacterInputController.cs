/*
 * Holds one gesture at a time and offers it to the motor's current state in each update until the
 * state takes it or it is too old. MavroInput raises the gestures; a new one replaces the one
 * waiting and starts the time anew.
 */
using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Input;

/// <summary>Keeps the last gesture until the character can follow it: a swipe in the air counts on landing.</summary>
[Order(-800)]
public sealed class CharacterInputController : Component
{
    private const float MaximumInputQueueDuration = 0.5f;

    [Authored] private CharacterMotor _motor;

    /// <summary>Counts the gestures that were followed.</summary>
    [Authored] private IntReference _moveCounter;
    private readonly GlobalBool _runPaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused)!;
    private GestureInputType _queuedInput;
    private float _queuedInputTimer;

    public void ClearQueuedInput() => _queuedInput = GestureInputType.None;

    protected override void OnEnabled()
    {
        if (MavroInput.Instance is { } input) input.OnGestureInput += MavroInput_OnGestureInput;
    }

    protected override void OnDisabled()
    {
        if (MavroInput.IsInstantiated) MavroInput.Instance!.OnGestureInput -= MavroInput_OnGestureInput;
    }

    protected override void OnUpdate()
    {
        if (_motor.CurrentState is not { } state || _queuedInput == GestureInputType.None) return;
        // Time is added before the offer: a gesture 0.48 s old that gains 0.03 s is dropped at
        // 0.51 s without another try. It doesn't age while the motor has no state.
        _queuedInputTimer += VantorTime.deltaTime;
        if (_queuedInputTimer > MaximumInputQueueDuration) ClearQueuedInput();
        else if (state.ProcessInput(_queuedInput))
        {
            _moveCounter.Value++;
            ClearQueuedInput();
        }
        else if (_queuedInput == GestureInputType.DoubleTap)
        {
            // A double tap gets a single offer. The queue is emptied before the event goes out, so
            // a gesture queued by a handler isn't wiped.
            ClearQueuedInput();
            EventProvider.Powerup_InputDoubleTab.DispatchEvent(); // nobody else wanted it: it asks for the board
        }
    }

    private void MavroInput_OnGestureInput(GestureInputType gesture)
    {
        if (!_runPaused) (_queuedInput, _queuedInputTimer) = (gesture, 0);
    }
}
