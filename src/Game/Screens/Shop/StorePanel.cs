/*
 * Shows a character model beside the wares of a shop page. Enabling the page hides the render
 * image and starts loading the character; ShowCharacter is handed over as the load's callback, and
 * switches the image on with the model as its target. The authored unload behaviour decides
 * whether disabling or destroying the page also cleans the load request, or neither does.
 */
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;
using MAVRO.UI.Controls;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Shop;

public enum UnloadBehaviour { DontUnload, UnloadOnDisable, UnloadOnDestroy }

/// <summary>A page that sells. Somebody may stand beside its wares.</summary>
public class StorePanel : TabbedPanel
{
    [Authored] private RenderImage? _renderImage;
    [Authored] private MenuCharacter? _menuCharacter;
    [Authored] private AnimatorController? _decorationAnimator;
    [Authored] private string _characterBundle = "", _outfitId = "default";
    [Authored] private UnloadBehaviour _unloadCharacterBehaviour;

    /// <summary>Lies in front of the page.</summary>
    [Authored] public Transform? TooltipContainer { get; private set; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!_menuCharacter.IsAlive()) return;
        // Hidden until ShowCharacter has set the target, so that nothing stale or empty shows
        // while the model loads.
        if (_renderImage.IsAlive()) _renderImage.Enabled = false;
        _menuCharacter.LoadAndShowCharacter(_characterBundle, _outfitId, OutfitVisualMode.Menu, useOutfitPoseAnimator: false, ShowCharacter);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (_unloadCharacterBehaviour == UnloadBehaviour.UnloadOnDisable) _menuCharacter.OrNull()?.CleanLoadRequest();
    }

    protected override void OnDestroyed()
    {
        if (_unloadCharacterBehaviour == UnloadBehaviour.UnloadOnDestroy) _menuCharacter.OrNull()?.CleanLoadRequest();
    }

    private void ShowCharacter()
    {
        // Without a decoration animator the character keeps whatever animator its own load gave
        // it.
        if (_decorationAnimator != null) _menuCharacter!.ShowCustomAnimator(_decorationAnimator);
        if (!_renderImage.IsAlive()) return;
        _renderImage.Enabled = true;
        _renderImage.Target = _menuCharacter!.SceneObject;
    }
}
