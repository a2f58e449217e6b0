/*
 * Lets somebody step through couriers, outfits, clips, boards and extras, and shows the choice on
 * one model. Choices depend on each other: a courier decides which outfits and clips there are, a
 * board which extras. A Stepper raises Changed for its buttons but not for Offer, so each handler
 * that offers a new list must itself call the next step. Models and boards load with a callback,
 * and what needs them waits there.
 */
using MAVRO.Base.Configuration;
using MAVRO.Base.Geometry;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;
using MAVRO.Track.World;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.Studio;

/// <summary>Every courier in every outfit, on every board, in every clip, from every side.</summary>
public sealed class CourierStudio : Slice
{
    private const string None = "none", All = "all", FirstClip = "menu", Riding = "board_ride";

    /// <summary>What couriers do with what they have brought along before a run.</summary>
    private static readonly string[] _withGadget = ["greet", "play", "wait"];

    [Authored] private Stepper _couriers, _outfits, _boards, _extras, _clips;
    [Authored] private MenuCharacter _model;
    [Authored] private AnimPreviewerPlayer _player;

    /// <summary>Where the board also lies by itself.</summary>
    [Authored] private SceneObject _floor;

    /// <summary>With all that the camera sees.</summary>
    [Authored] private SceneObject _stage;

    public override void PrepareShow()
    {
        base.PrepareShow();
        Settings.Fetch<AnimationPreviewerSettings>().InitializeIfEmpty();
        _couriers.Changed += ChooseCourier;
        _outfits.Changed += ShowCourier;
        _boards.Changed += ChooseBoard;
        _extras.Changed += ShowBoard;
        _clips.Changed += Play;
        // Offers come after the subscriptions but raise nothing, so the first courier appears only
        // through the ChooseCourier call at the end.
        _couriers.Offer(AnimPreviewerSelectorHelper.GetCharactersList(), RunLook.Current.Character);
        _boards.Offer([None, .. AnimPreviewerSelectorHelper.GetBoardsList()]);
        _extras.Offer([None]);
        ChooseCourier();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        _stage.Transform.Position = Vector3.Zero; // screens lie one behind the other
    }

    /// <summary>For a slider, so that keys can do it, too.</summary>
    [Authored] public void Turn(float degrees) => _model.Transform.LocalRotation = Engine.Rotation.AboutY(180 + degrees);

    private void ChooseCourier()
    {
        _outfits.Offer(AnimPreviewerSelectorHelper.GetCharacterOutfits(_couriers.Chosen) ?? []);
        ShowCourier();
    }

    private void ShowCourier()
    {
        // The player lets go of the old model before another is loaded into the same
        // MenuCharacter.
        _player.Dispose();
        _model.PropsController?.CleanupCustomProps();
        _model.LoadAndShowCharacter(_couriers.Chosen, _outfits.Chosen, OutfitVisualMode.Menu, useOutfitPoseAnimator: true, () =>
        {
            // Keeps the clip across couriers if the new one has it by name; otherwise the Stepper
            // falls back to the first. The very first time nothing is chosen yet, so "menu" is
            // asked for.
            _clips.Offer(AnimPreviewerSelectorHelper.GetCharacterAnimationsFor(_couriers.Chosen), _clips.Chosen.Length > 0 ? _clips.Chosen : FirstClip);
            Play();
        });
    }

    private void Play()
    {
        _player.Dispose();
        // Without such a clip the model stays as it was loaded, and nothing plays.
        if (AnimPreviewerSelectorHelper.GetCharacterAnimationClip(_couriers.Chosen, _clips.Chosen) is not { } clip) return;
        var outfits = AnimPreviewerSelectorHelper.GetCharacterConfig(_couriers.Chosen)?.Outfits;
        var run = outfits?.FirstOrDefault(outfit => outfit.OutfitId == _outfits.Chosen)?.Run as ICharacterOutfitRunConfig;
        _model.PropsController?.ShowIdleGadget(run?.IdleGadgetTemplate != null && _withGadget.Contains(clip.Name), run?.IdleGadgetTemplate, run?.IdleGadgetAttachPoint);
        _model.SceneObject.SetLayerRecursively(Layers.UI3D); // or the city would stand around them
        _player.Init(_model.CharacterGraphics, clip);
    }

    private void ChooseBoard()
    {
        var extras = AnimPreviewerSelectorHelper.GetBoardUpgrades(_boards.Chosen) ?? [];
        // "all" is offered only where it differs from a single extra: two extras a and b give
        // none, a, b, all; one gives none, a.
        _extras.Offer(extras.Count > 1 ? [None, .. extras, All] : [None, .. extras]);
        ShowBoard();
        // A courier who already does something with a board goes on with it. Any other clip gives
        // way to riding.
        if (_boards.Chosen == None || _clips.Chosen.StartsWith("board", StringComparison.Ordinal)) return;
        _clips.Offer(AnimPreviewerSelectorHelper.GetCharacterAnimationsFor(_couriers.Chosen), Riding);
        Play();
    }

    private void ShowBoard()
    {
        // Comes before the check for none, so that the copy of the last board goes in both cases.
        _floor.Clear();
        if (_boards.Chosen == None)
        {
            _model.LeaveHoverboard();
            return;
        }
        string[] extras = _extras.Chosen switch
        {
            None => [],
            All => [.. AnimPreviewerSelectorHelper.GetBoardUpgrades(_boards.Chosen)!],
            var one => [one],
        };
        // The copy is made in the callback, since the model has no current board to copy until
        // loading is done.
        _model.LoadAndShowHoverboard(_boards.Chosen, extras, () => _model.PropsController!.CurrentHoverboard!.Copy(_floor));
    }
}
