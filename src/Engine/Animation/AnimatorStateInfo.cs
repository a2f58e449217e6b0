namespace MAVRO.Engine.Animation;

/// <summary>How a state stands.</summary>
/// <param name="Id">See <see cref="Animator.IdOf"/>.</param>
/// <param name="Time">1 at the end of its length, and on from there while it lasts.</param>
/// <param name="Length">In seconds, at normal speed.</param>
public readonly record struct AnimatorStateInfo(string Name, int Id, float Time, float Length, bool Loops);

/// <summary>A clip that shows at the moment, and how much.</summary>
public readonly record struct PlayingClip(AnimationClip Clip, float Weight);
