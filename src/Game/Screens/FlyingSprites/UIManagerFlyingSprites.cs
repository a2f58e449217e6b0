/*
 * Lets callers reach the flying sprite controller through UIManager, or null without
 * FlyingSprites.
 */
using MAVRO.UI.Root;

namespace MAVRO.Screens.FlyingSprites;

public static class UIManagerFlyingSprites
{
    extension(UIManager ui)
    {
        public FlyingSpriteController? FlyingSpriteController => ui.FlyingSprites?.Get<FlyingSpriteController>();
    }
}
