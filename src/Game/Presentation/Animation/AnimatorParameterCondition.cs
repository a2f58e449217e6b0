/*
 * Tests one named parameter of an animator against an authored mode and reference value. IsTrue
 * finds the parameter, and its kind picks the number or bool overload of TestCondition, which
 * answers false for a mode of the other group.
 */
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>A question about a parameter of an animator. One that isn't there, and a trigger, never hold.</summary>
[Authored]
public sealed class AnimatorParameterCondition
{
    public enum AnimatorConditionMode { If, IfNot, Greater, Less, Equals, NotEqual }

    private string _parameterName = "";
    private AnimatorConditionMode _condition;
    private float _value;

    public bool IsTrue(Animator animator)
    {
        foreach (var parameter in animator.Parameters)
        {
            if (parameter.Name != _parameterName) continue;
            // Int is read through GetFloat as well, so both number kinds share one test.
            return parameter.Kind switch
            {
                ParameterKind.Int or ParameterKind.Float => TestCondition(animator.GetFloat(parameter.Id)),
                ParameterKind.Bool => TestCondition(animator.GetBool(parameter.Id)),
                _ => false,
            };
        }
        return false;
    }

    public bool TestCondition(float value) => _condition switch
    {
        AnimatorConditionMode.Greater => value > _value,
        AnimatorConditionMode.Less => value < _value,
        AnimatorConditionMode.Equals => IsNear(value),
        AnimatorConditionMode.NotEqual => !IsNear(value),
        _ => false,
    };

    public bool TestCondition(bool value) => _condition switch
    {
        AnimatorConditionMode.If => value,
        AnimatorConditionMode.IfNot => !value,
        _ => false,
    };

    /// <summary>
    /// The tolerance grows with the larger value: near 1000 it is about 0.001, so 1000.0005 counts
    /// as equal. The tiny floor lets 0 equal 0, where the relative part is 0 and the strict
    /// comparison would fail.
    /// </summary>
    private bool IsNear(float value) => MathF.Abs(value - _value) < Math.Max(0.000001f * Math.Max(MathF.Abs(value), MathF.Abs(_value)), float.Epsilon * 8);
}
