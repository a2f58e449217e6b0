/*
 * Fills the daily panel of an event that raises one courier's multiplier. SetData looks the
 * multiplier up by event id, and its Id then names the courier for the texts, the total
 * multiplier, the picture and the model. The stage calls SetRenderElements before SetData, and
 * Cleanup to drop what is still loading. A click opens the courier in the album.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Characters;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Today;

/// <summary>The courier who counts for more today.</summary>
public sealed class CharacterDayPanel : DailyEventPanel
{
    private const string SeeKey = "ui.dailyEvents.see";

    [Authored] private MAVROButton _button;
    [Authored] private RichTextLocalized? _buttonText, _characterName;

    /// <summary>All that this courier brings, not just today's part.</summary>
    [Authored] private AddedMultiplierWidget? _multiplierWidget;
    [Authored] private CharacterRenderImage _character;

    /// <summary>Stands there until the model comes.</summary>
    [Authored] private Image? _picture;

    private TemporaryMultiplierData? _multiplier;

    public override void SetRenderElements(Camera renderCamera, SceneObject modelsRoot) => _character.SetRenderElements(renderCamera, modelsRoot);

    public override void SetData(string eventId)
    {
        base.SetData(eventId);
        _multiplier = AppManagers.LiveEvents.GetEventCharacterMultiplierData(eventId);
        if (_multiplier == null) EngineLog.Error($"Thursday event: No multiplier found for event {eventId}!");
        // Comes after the lookup, because GetDescriptionText chooses its text by whether
        // _multiplier is null.
        SetDescriptionBoxTexts();
        _character.SceneObject.Active = _multiplier != null;
        // Without a multiplier the model is already hidden, and the name, button and picture keep
        // what they had.
        if (_multiplier is not { Id: var character }) return;
        // The functions capture the local id and not the field, so they name this courier whenever
        // they are evaluated.
        _characterName.OrNull()?.SetText(() => LocalizationHelper.GetCharacterName(character));
        _buttonText.OrNull()?.SetText(() => Texts.FormatString(SeeKey, LocalizationHelper.GetCharacterFirstName(character)));
        _multiplierWidget.OrNull()?.SetMultiplier(AppManagers.ScoreMultiplier.GetCharacterTotalMultiplierValue(character));
        // Where no picture is found the authored sprite stays. The right side runs only if
        // _picture is alive, hence the "!".
        _picture.OrNull()?.Sprite = ItemPictures.FindWhole(new() { Type = RewardType.Character, ID = character }) ?? _picture!.Sprite;
        _character.ShowCharacter(character, AppManagers.Characters.GetDefaultOutfit(character), OutfitVisualMode.Menu, usePoseAnimator: true);
    }

    public override void Cleanup() => _character.Cleanup();

    protected override string GetDescriptionText() => _multiplier == null
        ? base.GetDescriptionText()
        : Texts.FormatString(LocalizationHelper.GetEventDescriptionKey(EventId), _multiplier.Value, LocalizationHelper.GetCharacterName(_multiplier.Id));

    protected override void OnCreated() => _button.OnClick.Add(OpenCharacter);

    private void OpenCharacter()
    {
        if (_multiplier != null) OpenAlbum(ViewConfigIds.UiCharactersPopupView, CharacterOutfitIdentifier.DefaultFromCharacter(_multiplier.Id));
    }
}
