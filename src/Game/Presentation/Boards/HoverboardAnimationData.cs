/*
 * Pairs animator states with the animations that a board wants for them. The update methods look
 * up each selector's state and pass on what they find.
 */
using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Boards;

/// <summary>How a character moves on a board.</summary>
public sealed class HoverboardAnimationData : DataAsset
{
    [Authored] private List<AnimatorStateConstraints> _stateAnimations = [];

    public List<AnimatorStateConstraints> States { get => _stateAnimations; set => _stateAnimations = value; }

    /// <summary>
    /// The first entry with exactly this name wins. Null if there is none, which leaves the
    /// selector untouched in UpdateAnimationConstraints.
    /// </summary>
    public AnimatorStateConstraints? GetAnimationsForState(string state) => States.Find(constraints => constraints.State == state);

    /// <summary>States that the board says nothing about keep their choice.</summary>
    public void UpdateAnimationConstraints(IEnumerable<ConstrainedAnimationSelector> selectors)
    {
        foreach (var selector in selectors) UpdateAnimationConstraints(selector);
    }

    public void UpdateAnimationConstraints(ConstrainedAnimationSelector selector)
    {
        if (GetAnimationsForState(selector.State) is { } constraints) selector.UpdateAnimationConstraints(constraints);
    }

    /// <summary>
    /// Removes duplicates of the state too, and changes the very list that States hands out.
    /// </summary>
    public void RemoveState(string state) => States.RemoveAll(constraints => constraints.State == state);
}
