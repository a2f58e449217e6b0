using MAVRO.Economy.Characters;
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Today;

/// <summary>Where one of the missing stands, from the left edge of the stage to the right. The stage's looks know the numbers.</summary>
public enum HuntCharacterPosition { Past = -2, Previous, Active, Next, Future }

/// <summary>One of the missing on the stage: a model, and the picture that shows it.</summary>
public sealed class HuntCharacterInfo(CharacterOutfitIdentifier character, MenuCharacter menuCharacter, RenderImage renderImage)
{
    private static readonly int _positionParameter = Animator.IdOf("Position");

    private readonly Animator _animator = renderImage.SceneObject.GetAbove<Animator>()!;

    public string CharacterId { get; } = character.Character ?? "";
    public MenuCharacter MenuCharacter => menuCharacter;
    public RenderImage RenderImage => renderImage;

    /// <summary>Only who is hunted moves.</summary>
    public HuntCharacterPosition Position
    {
        get;
        set
        {
            field = value;
            _animator.SetInt(_positionParameter, (int)value);
            BringToLife();
        }
    } = HuntCharacterPosition.Past;

    /// <summary>They come on when they are dressed.</summary>
    public void Load()
    {
        _animator.SceneObject.Active = false;
        menuCharacter.LoadAndShowCharacter(CharacterId, character.Outfit, OutfitVisualMode.Menu, useOutfitPoseAnimator: true, OnLoaded, () => Position = HuntCharacterPosition.Past);
    }

    public void Cancel() => menuCharacter.CleanLoadRequest();

    private void OnLoaded()
    {
        renderImage.Target = menuCharacter.SceneObject;
        _animator.SceneObject.Active = true;
        _animator.SetTrigger(Animator.IdOf(Position.ToString()));
        BringToLife();
    }

    private void BringToLife()
    {
        menuCharacter.CharacterGraphics.Animator.Speed = Position == HuntCharacterPosition.Active ? 1 : 0;
        renderImage.RenderOneFrame = Position != HuntCharacterPosition.Active;
    }
}
