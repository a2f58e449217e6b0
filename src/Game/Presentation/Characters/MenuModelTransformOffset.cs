/*
 * Places a model for one menu screen. A provider such as OutfitMenuConfig holds a list of offsets;
 * TryToApplyOffset takes the first one made for the screen, and Apply writes its numbers to the
 * transform. A screen without an offset leaves the transform as it was.
 */
namespace MAVRO.Presentation.Characters;

/// <summary>Screens and widgets that show models. Content stores these numbers: never change one.</summary>
public enum MenuModelPlacement
{
    /// <summary>
    /// Values count up from None at 0, which puts CalendarMegaReward at 11; after the jump to 30,
    /// ChallengeRewardUnique is 34. A name put in the middle would shift those behind it.
    /// </summary>
    None, PromotionPopup_ThreeItems, ShopGrid, FeaturedCityPopup, DailyEvent, PromotionPopup_WelcomePack, ShopWidget_BundleWithHighlight, ShopWidget_smallSingleCharacter,
    ShopWidget_smallSingleHoverboard, NotEnoughEventCoins, RewardContainer, CalendarMegaReward, SeasonToken_Generic = 30, SeasonToken_Shop, ChallengeReward, ChallengeRewardTiny, ChallengeRewardUnique
}

/// <summary>A model that stands differently on some screens.</summary>
public interface IModelOffsetProvider { IReadOnlyList<MenuModelTransformOffset> Offsets { get; } }

/// <summary>Where a model stands on one screen.</summary>
[Authored]
public sealed class MenuModelTransformOffset
{
    private MenuModelPlacement _placement;
    private Vector3 _position;

    /// <summary>In degrees.</summary>
    private Vector3 _rotation;
    private Vector3 _scale = Vector3.One;
    private bool _useScale;

    public MenuModelPlacement Placement => _placement;

    public static void TryToApplyOffset(IModelOffsetProvider provider, MenuModelPlacement placement, Transform target)
    {
        foreach (var offset in provider.Offsets)
        {
            if (offset.Placement != placement) continue;
            offset.Apply(target);
            return;
        }
    }

    public void Apply(Transform target)
    {
        (target.LocalPosition, target.LocalAngles) = (_position, _rotation);
        // Without the flag the target keeps the scale it has, while position and rotation are
        // overwritten either way.
        if (_useScale) target.LocalScale = _scale;
    }

    public void CopyFrom(MenuModelTransformOffset other)
    {
        _placement = other._placement;
        _position = other._position;
        _rotation = other._rotation;
        _scale = other._scale;
        _useScale = other._useScale;
    }
}
