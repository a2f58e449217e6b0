using MAVRO.Presentation.Effects;

namespace MAVRO.Presentation.Characters;

/// <summary>Lets clips switch the shadow of their character off and on.</summary>
public sealed class CharacterShadowHide : Component
{
    private CharacterEffectsController? _effectsController;

    private CharacterEffectsController? Effects => _effectsController.OrNull() ?? (_effectsController = SceneObject.GetAbove<CharacterEffectsController>());

    [Authored] public void ShowShadow() => Effects?.ShowShadow();
    [Authored] public void HideShadow() => Effects?.HideShadow();
}
