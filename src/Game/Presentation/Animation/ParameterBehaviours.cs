/*
 * Holds behaviours that sit on animator states and act when a state or its machine is entered,
 * played or left. Several draw random numbers into parameters; others store the answer to a
 * condition, set a global bool, fire a trigger after a wait or advance the animator. They don't
 * call one another and meet only through the animator and the game's variables. Where a mode or
 * message is authored, entry and exit callbacks that don't match it do nothing.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Animation;
using MAVRO.Events.Variables;

namespace MAVRO.Presentation.Animation;

/// <summary>Keeps the answer to a question in a bool parameter.</summary>
public sealed class ConditionalParameterModifier : StateBehaviour
{
    [Authored] private AnimatorParameterCondition _condition = new();
    [Authored] private string _targetParameter = "";
    [Authored] private ParameterSetMode _mode = ParameterSetMode.OnStateExit;

    /// <summary>
    /// A condition whose parameter is missing writes false, like any other no, and so clears an
    /// earlier true.
    /// </summary>
    public void CheckCondition(Animator animator) => animator.SetBool(_targetParameter, _condition.IsTrue(animator));

    protected override void OnMachineEntered(Animator animator, int layer)
    {
        if (_mode == ParameterSetMode.OnStateMachineEnter) CheckCondition(animator);
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_mode == ParameterSetMode.OnStateEnter && animator.GetLayerWeight(layer) > 0) CheckCondition(animator);
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_mode == ParameterSetMode.OnStateExit && animator.GetLayerWeight(layer) > 0) CheckCondition(animator);
    }
}

/// <summary>Tells the game that a state began or ended.</summary>
public sealed class AnimatorBoolSetter : StateBehaviour
{
    [Authored] private StateMachineMessage _message;
    [Authored] private BoolVariableId _variableId;
    [Authored] private bool _value;
    private GlobalBool? _variable;

    protected override void OnCreated(Animator animator) => _variable = VariableProvider.Instance.GetBool(_variableId);

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Set(StateMachineMessage.OnStateEnter, animator, layer);
    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Set(StateMachineMessage.OnStateExit, animator, layer);

    /// <summary>
    /// Both callbacks come here with their own message, and the authored one lets only its match
    /// through. A layer without weight leaves the game's variable alone.
    /// </summary>
    private void Set(StateMachineMessage message, Animator animator, int layer)
    {
        if (_message == message && AnimatorLayerUtility.IsLayerActive(animator, layer)) _variable.TrySetValue(_value);
    }
}

/// <summary>Draws a whole number whenever its machine is entered.</summary>
public sealed class SetRandomIntParameterBehaviour : StateBehaviour
{
    [Authored] private string _parameterName = "";
    [Authored] private int _minimum, _maximum = 1;

    /// <summary>
    /// The added 1 lets _maximum itself be drawn: the defaults 0 and 1 ask for Range(0, 2).
    /// _maximum must therefore stay below int.MaxValue.
    /// </summary>
    protected override void OnMachineEntered(Animator animator, int layer) => animator.SetInt(_parameterName, EngineRandomGen.Range(_minimum, _maximum + 1));
}

/// <summary>Draws a number whenever its machine is entered and its state is left.</summary>
public sealed class SetRandomFloatParameterBehaviour : StateBehaviour
{
    [Authored] private string _parameterName = "";
    [Authored] private float _minimum, _maximum = 1;

    protected override void OnMachineEntered(Animator animator, int layer) => Draw(animator);
    /// <summary>
    /// Drawn on the way out, so the next visit can start with a fresh number already in place.
    /// </summary>
    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Draw(animator);

    private void Draw(Animator animator) => animator.SetFloat(_parameterName, EngineRandomGen.DefaultRandom.Range(_minimum, _maximum));
}

/// <summary>Draws a whole number again and again while its state plays. The time runs on from visit to visit.</summary>
public sealed class SetLoopRandomIntParameterBehaviour : StateBehaviour
{
    [Authored] private string _parameterName = "";
    [Authored] private int _minimum, _maximum = 1;

    /// <summary>In seconds.</summary>
    [Authored] private float _cooldown = 3;
    private float _timer;

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        // Time is added after the test, so the first draw waits for more than a full cooldown of
        // play. With 3 seconds and updates of 0.5, the timer reads 3.5 at the eighth update, which
        // draws and starts again from 0.
        if (_timer > _cooldown)
        {
            _timer = 0;
            animator.SetInt(_parameterName, EngineRandomGen.Range(_minimum, _maximum + 1));
        }
        _timer += VantorTime.deltaTime;
    }
}

/// <summary>Sets a trigger when its state has played for a while, counted in lengths of the state.</summary>
public sealed class WaitAndTrigger : StateBehaviour
{
    /// <summary>
    /// Bounds of the wait: in a looping state, a draw of 2.5 fires halfway through the third round.
    /// </summary>
    [Authored] private float _minWaitTime, _maxWaitTime;
    [Authored] private string _triggerName = "";
    [Authored] private ParameterSetMode _mode = ParameterSetMode.OnStateEnter;
    private float _waitTime;
    private bool _triggered;

    protected override void OnMachineEntered(Animator animator, int layer)
    {
        if (_mode == ParameterSetMode.OnStateMachineEnter) SetWaitTime();
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_mode == ParameterSetMode.OnStateEnter) SetWaitTime();
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_triggered || state.Time <= _waitTime) return;
        _triggered = true;
        animator.SetTrigger(_triggerName);
    }

    /// <summary>
    /// The new wait and the cleared flag belong together: with the flag left set from the last
    /// visit, the new wait would never fire.
    /// </summary>
    private void SetWaitTime() => (_waitTime, _triggered) = (EngineRandomGen.DefaultRandom.Range(_minWaitTime, _maxWaitTime), false);
}

/// <summary>Shows the next state at once when its own is left.</summary>
public sealed class FinalizeBehaviour : StateBehaviour
{
    /// <summary>
    /// The step is so small that clips hardly move, yet it makes the animator go on now instead of
    /// with its next regular update.
    /// </summary>
    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => animator.Advance(0.00001f);
}
