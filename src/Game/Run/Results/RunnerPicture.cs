using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;

namespace MAVRO.Run.Results;

/// <summary>Whoever has just run, in the outfit of the run: a portrait until the model is there, then the model itself, standing in this rectangle.</summary>
[Order(2)] // after the panels that slide
public sealed class RunnerPicture : Component
{
    private const string Folder = "pictures/icons/", Ending = "_full.png";

    /// <summary>Degrees: from straight ahead one would see nothing of a board but its nose.</summary>
    private const float TurnOnBoard = -50;

    [Authored] private Image _image;
    [Authored] private MenuCharacter? _character;
    [Authored] private Canvas? _canvas;

    /// <summary>Looks at the model, and at nothing else.</summary>
    [Authored] private Camera? _eye;

    /// <summary>Comes and goes with whoever stands on it.</summary>
    [Authored] private SceneObject? _ground;
    private bool _isLaidOut;

    /// <summary>Without one only pictures stand here.</summary>
    public bool HasModel => _character.IsAlive();

    public void ShowStill(Sprite? picture) => _image.Sprite = picture ?? _image.Sprite;

    /// <summary>Shows who runs, dressed as in the run.</summary>
    public void Show(Action? onShown = null) => Show(RunLook.CurrentCharacter, onShown);

    public void Show(CharacterOutfitIdentifier runner, Action? onShown = null, float turn = 0)
    {
        _image.Sprite = Find(runner) ?? _image.Sprite;
        if (!_character.IsAlive() || string.IsNullOrEmpty(runner.Character)) return;
        _character.LeaveHoverboard();
        _character.LoadAndShowCharacter(runner.Character, runner.Outfit, OutfitVisualMode.Menu, useOutfitPoseAnimator: true, () =>
        {
            _image.Enabled = false;
            _character.Transform.LocalAngles = new(0, turn, 0);
            onShown?.Invoke();
        });
    }

    /// <summary>Round whoever brings more points these days.</summary>
    public void ShowStars(bool on) => _character.OrNull()?.SetStarParticlesActive(on);

    /// <summary>Riding a board with these upgrades.</summary>
    /// <param name="added">The one that was just fitted: it has an entrance of its own.</param>
    public void ShowOnBoard(CharacterOutfitIdentifier rider, string boardId, string[] upgradeIds, string? added = null)
    {
        Show(rider, () => _character!.LoadAndShowHoverboard(boardId, upgradeIds, Ride), TurnOnBoard);
        void Ride()
        {
            _character!.PrepareForHoverboardPreview();
            if (added == null) _character.PlayHoverboardPreviewAnimation();
            else _character.PlayHoverboardPreviewAnimation(added);
        }
    }

    /// <summary>Cheers once, and goes on standing there.</summary>
    public void Cheer() => _character.OrNull()?.TriggerUnlockOutfitIdles();

    /// <summary>Celebrates until somebody else is shown.</summary>
    /// <param name="speed">At first: the joy comes in a hurry and calms down.</param>
    public void Celebrate(float speed = 1, float seconds = 0)
    {
        if (!_character.IsAlive()) return;
        _character.TriggerHighScoreAnimation();
        _character.CharacterGraphics.Animator.Speed = speed;
        Tween.To(_character.CharacterGraphics.Animator, static a => a.Speed, static (a, value) => a.Speed = value, 1, seconds).Unscaled();
    }

    protected override void OnEnabled()
    {
        _isLaidOut = false;
        _eye.OrNull()?.Enabled = false;
        _ground.OrNull()?.Active = true;
    }

    protected override void OnDisabled()
    {
        _eye.OrNull()?.Enabled = false;
        _ground.OrNull()?.Active = false;
    }

    /// <summary>The eye sees through this rectangle, wherever that is on the screen.</summary>
    protected override void OnLateUpdate()
    {
        if (!_eye.IsAlive() || !_canvas.IsAlive()) return;
        (_eye.Enabled, _isLaidOut) = (_isLaidOut, true); // in the first frame nothing has its place yet
        Span<Vector3> own = stackalloc Vector3[4], whole = stackalloc Vector3[4];
        ((Rect)Transform).GetWorldCorners(own);
        _canvas.Rect.GetWorldCorners(whole);
        var (size, from, to) = (whole[2] - whole[0], own[0] - whole[0], own[2] - own[0]);
        _eye.Viewport = new(from.X / size.X, from.Y / size.Y, to.X / size.X, to.Y / size.Y);
    }

    protected override void OnDestroyed() => _character.OrNull()?.CleanLoadRequest();

    private static Sprite? Find(CharacterOutfitIdentifier runner)
    {
        var plain = Folder + runner.Character + Ending;
        var dressed = runner.IsDefault ? plain : $"{Folder}{runner.Character}_{runner.Outfit}{Ending}";
        if (GameContent.Library.Has(dressed)) return GameContent.Library.Get<Sprite>(dressed);
        return GameContent.Library.Find<Sprite>(plain);
    }
}
