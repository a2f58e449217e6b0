using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.Loading;

/// <summary>What one sees of the splash screen. It outlives its scene by a moment and melts into home, which answers meanwhile.</summary>
public sealed class SplashCover : Component
{
    private const float FadeTime = 0.25f;

    /// <summary>This one and the two in which home comes up: a fade that counted them would be over before it is seen.</summary>
    private const int LongFrames = 3;

    [Authored] private CanvasGroup _look;

    public void Leave()
    {
        SceneObject.SetParent(Stage.Current.Root);
        _look.TakesPointers = false;
        Run(Fade());
    }

    private IEnumerator<Wait> Fade()
    {
        for (var i = 0; i < LongFrames; i++) yield return Wait.EndOfFrame;
        _look.FadeTo(0, FadeTime).Unscaled().OnComplete(SceneObject.Destroy);
    }
}
