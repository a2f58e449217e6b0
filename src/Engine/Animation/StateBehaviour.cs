namespace MAVRO.Engine.Animation;

/// <summary>Reacts to the life of the state or machine it is written on. Every animator has its own copy, with the authored fields.</summary>
[Authored]
public abstract class StateBehaviour
{
    protected internal virtual void OnCreated(Animator animator) { }

    /// <summary>The state begins, maybe anew.</summary>
    protected internal virtual void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>Every frame while the state plays, also while it fades in and out.</summary>
    protected internal virtual void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>The state has faded out.</summary>
    protected internal virtual void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>Runs before the machine chooses its first state.</summary>
    protected internal virtual void OnMachineEntered(Animator animator, int layer) { }
    protected internal virtual void OnMachineLeft(Animator animator, int layer) { }
}
