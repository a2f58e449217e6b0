/*
 * Draws a live character model into a UI picture. A host first gives the camera and model root
 * through SetRenderElements, then calls ShowCharacter, and Cleanup when done. Loading runs through
 * the MenuCharacter, which calls OnLoaded; that hides the overlay, applies a custom animator and
 * turns the picture on. With _loadAutomatically set, OnLoaded also follows loads that others start
 * on the model.
 */
using MAVRO.Economy.Characters;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Somebody alive, in a picture of the UI. Its model stands on the host's ground while it is shown.</summary>
public sealed class CharacterRenderImage : Component, IContentRenderImage
{
    [Authored] private RenderImage _renderImage;
    [Authored] private SceneObject? _characterModelRoot;
    [Authored] private MenuCharacter _characterModel;

    /// <summary>Takes the place of the outfit's own poses.</summary>
    [Authored] private AnimatorController? _customAnimator;
    [Authored] private SceneObject? _thinkingOverlay;
    [Authored] private bool _renderOneFrame;
    [Authored] private MenuModelPlacement _placement;

    /// <summary>Shows whomever others load into the model.</summary>
    [Authored] private bool _loadAutomatically;
    /// <summary>
    /// The host's ground, not owned here. It may be missing, and then the model stays where it is.
    /// </summary>
    private SceneObject? _modelRoot;
    private bool _usePoseAnimator;

    public event Action<MenuCharacter>? OnCharacterLoaded;

    public CharacterOutfitIdentifier CurrentCharacter { get; private set; } = CharacterOutfitIdentifier.None;

    public void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => (_renderImage.Camera, _modelRoot) = (renderCamera, modelRoot);

    public void ShowCharacter(string character, string? outfit, OutfitVisualMode mode, bool usePoseAnimator)
    {
        // Done before the comparison below, so a model already loaded also moves to the host's
        // current root.
        if (_modelRoot.IsAlive()) _characterModelRoot.OrNull()?.SetParent(_modelRoot, keepWorld: false);
        var wanted = new CharacterOutfitIdentifier(character, outfit);
        // Only character and outfit are compared. A repeated pair turns the picture on again
        // without a new load, so another mode or pose setting alone changes nothing.
        if (CurrentCharacter.Equals(wanted))
        {
            ShowModel();
            return;
        }
        (CurrentCharacter, _usePoseAnimator) = (wanted, usePoseAnimator && !_customAnimator.IsAlive());
        _thinkingOverlay.OrNull()?.Active = true;
        // None leaves the placement that the model already has.
        if (_placement != MenuModelPlacement.None) _characterModel.ScreenPlacement = _placement;
        _characterModel.EnableFallback = true;
        _characterModel.LoadAndShowCharacter(character, outfit, mode, _usePoseAnimator, OnLoaded);
    }

    /// <summary>
    /// Undoes ShowCharacter: drops the load request, takes the model back from the host's root and
    /// clears the picture.
    /// </summary>
    public void Cleanup()
    {
        _characterModel.CleanLoadRequest();
        _characterModelRoot.OrNull()?.SetParent(SceneObject, keepWorld: false);
        (_renderImage.Enabled, _renderImage.Target) = (false, null);
        // Without this reset, the next call for the same character would count as already shown
        // and skip the load.
        CurrentCharacter = CharacterOutfitIdentifier.None;
    }

    protected override void OnCreated()
    {
        if (!_loadAutomatically) return;
        // Off until OnLoaded, so that no picture without a model is seen.
        _renderImage.Enabled = false;
        _thinkingOverlay.OrNull()?.Active = true;
        _characterModel.OnCharacterLoaded += OnLoaded;
    }

    /// <summary>
    /// The model may be destroyed before this component, hence OrNull.
    /// </summary>
    protected override void OnDestroyed() => _characterModel.OrNull()?.CleanLoadRequest();

    private void OnLoaded()
    {
        _thinkingOverlay.OrNull()?.Active = false;
        // Applied before the event and the first picture, so listeners and the picture get the
        // model with its final animator.
        if (_customAnimator.IsAlive()) _characterModel.ShowCustomAnimator(_customAnimator);
        OnCharacterLoaded.Raise(_characterModel);
        // Set before ShowModel turns the image on, so that the mode is in place when drawing
        // begins.
        _renderImage.RenderOneFrame = _renderOneFrame;
        ShowModel();
    }

    private void ShowModel() => (_renderImage.Enabled, _renderImage.Target) = (true, _characterModel.SceneObject);
}
