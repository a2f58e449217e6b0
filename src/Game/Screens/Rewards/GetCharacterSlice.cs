/*
 * Presents a won character or outfit on a model. SetData decides whether the reward is the
 * character as such or a further outfit; that choice sets the outfit loaded, the name and the line
 * about running next. The name stays empty until OnCharacterLoaded writes it and starts the sound
 * and the unlock idles, so name and model arrive together.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Presentation.Characters;

namespace MAVRO.Screens.Rewards;

/// <summary>A new courier, or a new outfit.</summary>
public sealed class GetCharacterSlice : GetItemSlice
{
    [Authored] private Label _outfitNameLabel;

    /// <summary>Below the name of a courier who is to run next, not of an outfit.</summary>
    [Authored] private SceneObject? _runsWithYou;
    [Authored] private SceneObject _seasonHuntTitle;
    [Authored] private SeasonHuntTokenImageLoader _tokenImageLoader;
    private CharacterOutfitIdentifier _displayedCharacter;
    private bool _isDefaultOutfit;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _seasonHuntTitle.Active = IsSeasonHuntReward;
        // The token is loaded only where the season's title is visible.
        if (IsSeasonHuntReward) _tokenImageLoader.LoadToken();
    }

    public override void SetData(RewardSliceStateInfo info)
    {
        _displayedCharacter = info.RewardData!.GetCharacterOutfitId();
        var id = _displayedCharacter.Character!;
        var first = GameDataManager.Instance.Characters?.GetCharacter(id)?.GetDefaultOutfitId();
        // No outfit and the first outfit mean the same: the character is the prize. If the game
        // data lacks the character, first is null and only an identifier without an outfit counts.
        _isDefaultOutfit = string.IsNullOrEmpty(_displayedCharacter.Outfit) || _displayedCharacter.Outfit == first;
        _outfitNameLabel.Text = "";
        _runsWithYou.OrNull()?.Active = _isDefaultOutfit && AppManagers.Characters.SelectedCharacter.Character == id;
        _characterModel.EnableFallback = true;
        // An identifier may leave the outfit empty, so first is passed in its place.
        _characterModel.LoadAndShowCharacter(id, _isDefaultOutfit ? first : _displayedCharacter.Outfit, OutfitVisualMode.Idle, useOutfitPoseAnimator: true, OnCharacterLoaded);
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        // The request must not outlive the screen that made it.
        _characterModel.CleanLoadRequest();
    }

    private void OnCharacterLoaded()
    {
        // Reads the fields that SetData left, as the callback brings no data of its own.
        _outfitNameLabel.Text = _isDefaultOutfit
            ? LocalizationHelper.GetCharacterName(_displayedCharacter.Character!)
            : LocalizationHelper.GetOutfitName(_displayedCharacter.Character!, _displayedCharacter.Outfit!);
        _characterModel.TriggerUnlockOutfitIdles();
        EventProvider.Audio_NewHighScore.DispatchEvent();
    }
}
