using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

public static class AnimatorLayerUtility
{
    /// <summary>Whether anything of a layer is seen. The lowest one always is.</summary>
    public static bool IsLayerActive(Animator animator, int layer) => layer == 0 || animator.GetLayerWeight(layer) > 0;
}
