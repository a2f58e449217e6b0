/*
 * Copies a global int into an animator parameter when a state is entered on a visible layer.
 * OnCreated fetches the variable once; later changes of its value reach the animator only at the
 * next entry.
 */
using MAVRO.Engine.Animation;
using MAVRO.Events.Variables;

namespace MAVRO.Presentation.Animation;

/// <summary>Hands a global variable to the animator when a state begins, so that the state can choose between its clips.</summary>
public sealed class VariableAnimationSelector : StateBehaviour
{
    [Authored] private string _selectionParameter = "";
    [Authored] private IntVariableId _variableId;
    private GlobalInt? _variable;

    protected override void OnCreated(Animator animator) => _variable = VariableProvider.Instance.GetInt(_variableId);

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (_variable == null || !AnimatorLayerUtility.IsLayerActive(animator, layer)) return;
        if (KindOf(animator) == ParameterKind.Int) animator.SetInt(_selectionParameter, _variable.Value);
        else animator.SetFloat(_selectionParameter, _variable.Value);
    }

    /// <summary>
    /// The declared kind picks the setter; a name the animator lacks counts as Int.
    /// </summary>
    private ParameterKind KindOf(Animator animator)
    {
        foreach (var parameter in animator.Parameters)
            if (parameter.Name == _selectionParameter) return parameter.Kind;
        return ParameterKind.Int;
    }
}
