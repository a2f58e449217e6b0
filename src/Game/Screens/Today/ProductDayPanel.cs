/*
 * Presents the main item of the event's first product, either a courier or a board. SetData finds
 * the item, then sets the texts and shows the matching picture and model; texts, names and the
 * album link all derive from _item. If no item can be found, the failure is logged and the panel
 * stays as authored, apart from what the base class has set.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Characters;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Today;

/// <summary>The courier or the board that is on sale today.</summary>
public sealed class ProductDayPanel : DailyEventPanel
{
    private const string CharacterCrewTextKey = "ui.dailyEvents.characterCrew", BoardCollectionTextKey = "ui.dailyEvents.boardCollection", SeeKey = "ui.dailyEvents.see";

    [Authored] private MAVROButton _button;
    [Authored] private RichTextLocalized? _buttonText;
    [Authored] private CharacterRenderImage _character;
    [Authored] private HoverboardRenderImage _board;

    /// <summary>Stand there until the models come.</summary>
    [Authored] private Image _characterPicture, _boardPicture;
    [Authored] private SceneObject? _characterGround;

    private RewardItemData? _item;

    /// <summary>
    /// This and the two properties below need _item to be set. SetData registers the texts that use
    /// them only after FindItem has succeeded, and OpenCollection checks for null.
    /// </summary>
    private string ProductName => _item!.IsCharacter ? LocalizationHelper.GetCharacterName(ItemId) : LocalizationHelper.GetBoardName(ItemId);
    private string ItemId => Identifier.ItemId ?? "";
    private IItemSkinIdentifier Identifier => _item!.IsCharacter ? _item.GetCharacterOutfitId() : _item.GetBoardUpgradeId();

    public override void SetRenderElements(Camera renderCamera, SceneObject modelsRoot)
    {
        _character.SetRenderElements(renderCamera, modelsRoot);
        _board.SetRenderElements(renderCamera, modelsRoot);
    }

    public override void SetData(string eventId)
    {
        base.SetData(eventId);
        // A throw leaves _item unassigned and returns before any text or model is touched, so a
        // missing product costs the panel its content but does not stop the screen.
        try { _item = FindItem(); }
        catch (VantorException e)
        {
            CrashReportWrapper.LogException(e);
            return;
        }
        SetDescriptionBoxTexts();
        _buttonText.OrNull()?.SetText(() => Texts.FormatString(SeeKey, _item.IsCharacter ? LocalizationHelper.GetCharacterFirstName(ItemId) : ProductName));
        ShowItem();
    }

    public override void Cleanup()
    {
        // ShowItem loads just one of the two; cleaning both spares keeping track of which.
        _character.Cleanup();
        _board.Cleanup();
    }

    protected override string GetHeadlineText() => Texts.FormatString(LocalizationHelper.GetEventHeadlineKey(EventId), ProductName);

    protected override string GetDescriptionText() =>
        Texts.FormatString(LocalizationHelper.GetEventDescriptionKey(EventId), ProductName, Texts.GetString(_item!.IsCharacter ? CharacterCrewTextKey : BoardCollectionTextKey));

    protected override void OnCreated() => _button.OnClick.Add(OpenCollection);

    private RewardItemData FindItem()
    {
        // Uses EventId, which base.SetData has set by now. A null list, an empty one and a first
        // product without a main item all end in an exception that SetData catches; further
        // products are not looked at.
        var products = AppManagers.LiveEvents.GetProductsForEvent(EventId);
        if (products is not { Count: > 0 }) throw new VantorException($"No products found for event {EventId}. Time: {AppCore.Time.ClientTime}");
        return products[0].GetMainItem() ?? throw new VantorException($"Null product found for event {EventId}. Time: {AppCore.Time.ClientTime}");
    }

    private void ShowItem()
    {
        var isCharacter = _item!.IsCharacter;
        var picture = isCharacter ? _characterPicture : _boardPicture;
        // Where no picture is found, the sprite that is already there stays.
        picture.Sprite = ItemPictures.FindWhole(_item) ?? picture.Sprite;
        // Each part is set both ways, so the result does not depend on which ones were left active
        // in the authored panel: for a board, the ground, the courier's picture and the courier's
        // model all go off.
        _characterGround.OrNull()?.Active = isCharacter;
        _characterPicture.SceneObject.Active = isCharacter;
        _character.SceneObject.Active = isCharacter;
        _boardPicture.SceneObject.Active = !isCharacter;
        _board.SceneObject.Active = !isCharacter;
        if (isCharacter) _character.ShowCharacter(ItemId, Identifier.SkinId, OutfitVisualMode.Menu, usePoseAnimator: true);
        else _board.ShowBoard(ItemId, Identifier.SkinId);
    }

    private void OpenCollection()
    {
        if (_item != null) OpenAlbum(_item.IsCharacter ? ViewConfigIds.UiCharactersPopupView : ViewConfigIds.UiBoardsPopupView, Identifier);
    }
}
