namespace MAVRO.Engine.Animation;

public enum ParameterKind { Trigger, Bool, Int, Float }

/// <summary>A value that code sets and transitions read.</summary>
/// <param name="Id">Equal for equal names, see <see cref="Animator.IdOf"/>.</param>
/// <param name="Default">What it is to begin with.</param>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, int Id, float Default);
