/*
 * Shows the courier that game data names for the first purchase, as long as IsSomebodyOffered
 * holds; the identifier is looked up anew at each use, so a change in the data or in ownership
 * counts from the next check.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Shop.Products;

/// <summary>Who comes along with the first purchase for money.</summary>
public sealed class FirstPaidCharacterShopWidget : ShopWidget
{
    [Authored] private CharacterRenderImage _characterRenderImage;

    /// <summary>There is such a courier, the player doesn't have them yet, and can pay.</summary>
    public static bool IsSomebodyOffered => AppManagers.IAP.CanMakePayments && !string.IsNullOrEmpty(Character.Character) && !AppManagers.Characters.IsOwned(Character);

    private static CharacterOutfitIdentifier Character => CharacterOutfitIdentifier.FromID(GameDataManager.Instance.Characters?.DefaultCharacters.FirstIAPCharacterID ?? "");

    public override bool ShouldShowWidget(ShopWidgetData? data) => IsSomebodyOffered;

    /// <summary>
    /// Counts on ShouldShowWidget having said yes, since that is where an empty character name is
    /// ruled out.
    /// </summary>
    public override void RefreshWidget() => _characterRenderImage.ShowCharacter(Character.Character!, Character.Outfit, OutfitVisualMode.Menu, usePoseAnimator: true);

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange)
    {
        // The image needs both the camera and the model root, so it is left alone if either is
        // missing.
        if (renderCamera != null && modelRoot != null) _characterRenderImage.SetRenderElements(renderCamera, modelRoot.SceneObject);
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        _characterRenderImage.OrNull()?.Cleanup();
    }
}
