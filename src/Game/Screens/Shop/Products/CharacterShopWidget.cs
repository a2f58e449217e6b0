/*
 * Shows a courier for sale as a rendered model, rebuilding it only when BuildProduct finds a
 * different outfit from the one in _currentCharacter.
 */
using MAVRO.App;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Shop.Products;

/// <summary>Sells a courier, who stands there alive.</summary>
public sealed class CharacterShopWidget : ProductShopWidget
{
    [Authored] private CharacterRenderImage _characterRenderImage;

    /// <summary>
    /// Besides sparing a rebuild, it is what IsAlreadyOwned asks about, so it must follow the
    /// product.
    /// </summary>
    private CharacterOutfitIdentifier _currentCharacter = CharacterOutfitIdentifier.None;

    protected override bool IsAlreadyOwned => AppManagers.Characters.IsOwned(_currentCharacter);

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange)
    {
        base.SetRenderElements(renderCamera, modelRoot, orthoCamera, onViewportChange);
        if (renderCamera != null && modelRoot != null) _characterRenderImage.SetRenderElements(renderCamera, modelRoot.SceneObject);
    }

    /// <summary>Who comes back is shown again.</summary>
    public override void CleanupElement()
    {
        base.CleanupElement();
        _characterRenderImage.OrNull()?.Cleanup();
        // Without this reset, BuildProduct would find the same character after a cleanup, return
        // early and never call ShowCharacter again.
        _currentCharacter = CharacterOutfitIdentifier.None;
    }

    protected override void BuildProduct()
    {
        base.BuildProduct();
        // A product without a main item ID leaves the character as it was.
        if (ProductData!.GetMainItem()?.ID is not { } id) return;
        var character = CharacterOutfitIdentifier.FromID(id);
        if (character.Equals(_currentCharacter)) return;
        _currentCharacter = character;
        _characterRenderImage.ShowCharacter(character.Character!, character.Outfit, OutfitVisualMode.Menu, usePoseAnimator: true);
    }
}
