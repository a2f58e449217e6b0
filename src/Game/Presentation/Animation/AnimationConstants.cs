/*
 * Looks up the numbers of animator parameters once, when the class is first used, so that callers
 * share them instead of passing names around. The fields are readonly rather than const because
 * IdOf has to run first.
 */
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Parameters that many animators share.</summary>
public static class AnimationConstants
{
    /// <summary>
    /// The text given to IdOf is what has to match the animators, not the field's name. A field can
    /// be renamed freely, but a changed text would yield the number of another parameter.
    /// </summary>
    public static readonly int Activate = Animator.IdOf("Activate");
    public static readonly int InCooldown = Animator.IdOf("InCooldown");
    public static readonly int Visible = Animator.IdOf("Visible");
    public static readonly int Selected = Animator.IdOf("Selected");
    public static readonly int Position = Animator.IdOf("Position");
    public static readonly int Show = Animator.IdOf("Show");
    public static readonly int Hide = Animator.IdOf("Hide");
    public static readonly int Play = Animator.IdOf("Play");
    public static readonly int GameSpeed = Animator.IdOf("GameSpeed");
    public static readonly int Direction = Animator.IdOf("Direction");
    public static readonly int LaneChangingStarted = Animator.IdOf("LaneChangingStarted");
    public static readonly int Reset = Animator.IdOf("Reset");
    public static readonly int Start = Animator.IdOf("Start");
    public static readonly int Open = Animator.IdOf("Open");
    public static readonly int Squeeze = Animator.IdOf("Squeeze");
    public static readonly int Idle = Animator.IdOf("Idle");
    public static readonly int Pop = Animator.IdOf("Pop");
    public static readonly int Shake = Animator.IdOf("Shake");
}
