/*
 * Gives the render images for couriers and boards a common front, so that a caller can drive
 * either in the same way, and adds a preview for token boosts that has no model. The camera goes
 * in first, then the item through SetData. SetRenderCamera stands the models on the preview's own
 * root, while SetRenderElements takes a root from the caller.
 */
using MAVRO.Content.Visuals;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Upgrades;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;
using MAVRO.Screens.Shop.Multipliers;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows the main thing of a product as a model.</summary>
public abstract class MeshPreview<T> : Component
{
    /// <summary>
    /// SetRenderElements replaces _modelRoot with the caller's root, and a later SetRenderCamera
    /// would work on that one.
    /// </summary>
    [Authored] private SceneObject _graphicsParent, _modelRoot;

    public abstract IContentRenderImage RenderImage { get; }

    public abstract void SetData(T item);

    public void SetRenderCamera(Camera camera)
    {
        // The root lands on its parent's origin at size one, whatever its place was before; its
        // rotation isn't set here.
        _modelRoot.SetParent(_graphicsParent, keepWorld: false);
        (_modelRoot.Transform.LocalPosition, _modelRoot.Transform.LocalScale) = (default, Vector3.One);
        RenderImage.SetRenderElements(camera, _modelRoot);
    }

    public void SetRenderElements(Camera camera, SceneObject modelRoot)
    {
        _modelRoot = modelRoot;
        RenderImage.SetRenderElements(camera, modelRoot);
    }
}

public sealed class MeshCharacterPreview : MeshPreview<CharacterOutfitIdentifier>
{
    [Authored] private CharacterRenderImage _renderImage;

    public override IContentRenderImage RenderImage => _renderImage;
    public override void SetData(CharacterOutfitIdentifier item) => _renderImage.ShowCharacter(item.Character ?? "", item.Outfit, OutfitVisualMode.Menu, usePoseAnimator: true);
}

public sealed class MeshBoardPreview : MeshPreview<BoardUpgradeIdentifier>
{
    [Authored] private HoverboardRenderImage _renderImage;

    public override IContentRenderImage RenderImage => _renderImage;
    public override void SetData(BoardUpgradeIdentifier item) => _renderImage.ShowBoard(item.Board ?? "", item.Upgrade);
}

/// <summary>More tokens of the season for a while: which, and how many times.</summary>
public sealed class MeshTokenBoostPreview : Component
{
    [Authored] private SeasonHuntTokenImageLoader _tokenImageLoader;
    [Authored] private MultiplierUpgradeWidget _multiplierWidget;

    /// <summary>
    /// Only the multiplier depends on the product; the token's image is loaded without an id.
    /// </summary>
    public void SetData(string productId)
    {
        _multiplierWidget.ForceShowProduct(productId, ModifierSubType.SeasonToken);
        _tokenImageLoader.LoadToken();
    }
}
