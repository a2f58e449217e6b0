/*
 * Shows a reward in one template that holds the parts for several kinds. SetData calls Cleanup to
 * reset the shared parts, then branches by type to the method that fills what this kind needs;
 * null and types without a case stop after the Cleanup. SetRenderElements has to come before
 * SetData for a courier or board to use the host's camera and root. The virtual text methods let a
 * subclass change how amounts and multipliers read.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Characters;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows a reward by a picture, a model or somebody alive, with its name or amount. It has the parts that its template gives it.</summary>
public class RewardItemWidget : BaseRewardWidget
{
    private const string DefaultCurrencyFormat = "+{0}", PictureFormat = "pictures/icons/{0}";

    /// <summary>Around boxes, money and tokens.</summary>
    [Authored] private SceneObject? _nonCityRewardDisplayRoot;
    /// <summary>
    /// Holds a name, an amount or a multiplier, depending on the reward's type.
    /// </summary>
    [Authored] protected RichTextLocalized? _nameText;
    [Authored] private Image? _iconImage;
    /// <summary>
    /// If the template has one, it draws currencies in place of _iconImage.
    /// </summary>
    [Authored] private CurrencyImage? _currencyImage;
    [Authored] private Image? _inlineTextIcon;
    [Authored] private SceneObject? _3DModelRoot;
    [Authored] private OutfitVisualMode _characterVisualMode = OutfitVisualMode.Menu;
    [Authored] private CharacterRenderImage? _characterRenderImage;
    [Authored] private HoverboardRenderImage? _hoverboardRenderImage;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;
    /// <summary>
    /// Loads pictures by path, for upgrades and season tokens.
    /// </summary>
    [Authored] private ImageLoader? _iconImageLoader;
    /// <summary>
    /// The first puts "+{0}" in place of a currency's own format. The second shows the full reward
    /// text, and then neither format is used.
    /// </summary>
    [Authored] private bool _ignoreCustomCurrencyFormat, _showCurrencyType;

    /// <summary>
    /// Looked up on first use, and again on later uses for as long as the answer is null.
    /// </summary>
    protected UIItemVisualsSystem? ItemVisualsSystem => field ??= SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();

    private static LocalizationManager Texts => AppManagers.Localization;

    public override void SetData(RewardItemData? item) => SetData(item, show3DModel: false, showText: true);

    public void SetData(RewardItemData? item, bool show3DModel, bool showText)
    {
        // Runs for null too, so an empty reward still stops the render images and hides the parts
        // that Cleanup covers.
        Cleanup();
        switch (item?.Type)
        {
            case RewardType.LootBox:
                ShowLootBox(item, show3DModel, showText);
                break;
            case RewardType.Currency:
                ShowCurrency(item.GetCurrencyType(), item.Value, show3DModel);
                break;
            case RewardType.Character:
                ShowCharacter(item.GetCharacterOutfitId().Character ?? "", item.GetCharacterOutfitId().Outfit);
                break;
            case RewardType.Hoverboard:
                ShowBoard(item.GetBoardUpgradeId().Board ?? "", item.GetBoardUpgradeId().Upgrade);
                break;
            case RewardType.Upgrade:
                ShowUpgrade(item.ID);
                break;
            case RewardType.SeasonHuntToken:
                ShowSeasonTokens(item.Value);
                break;
            case RewardType.ScoreMultiplier:
                _iconImage.OrNull()?.Sprite = ItemVisualsSystem?.GetScoreMultiplierIcon(ScoreMultiplierType.PermanentMissionSetMultiplier);
                _iconImage.OrNull()?.SceneObject.Active = true;
                // An id without a modifier adds 0, which the base text shows as "+0".
                var modifier = GameDataManager.Instance.Products?.Modifiers.GetValueOrDefault(item.ID ?? "");
                SetMultiplierText((int)(modifier?.GetTotalAddedModifier(ModifierSubType.ScoreMultiplier) ?? 0));
                break;
        }
    }

    public override void SetRenderElements(Camera renderCamera, SceneObject modelRoot)
    {
        // Both get the elements, as the type of the reward isn't known before SetData.
        _characterRenderImage.OrNull()?.SetRenderElements(renderCamera, modelRoot);
        _hoverboardRenderImage.OrNull()?.SetRenderElements(renderCamera, modelRoot);
    }

    public override void Cleanup()
    {
        _characterRenderImage.OrNull()?.Cleanup();
        _hoverboardRenderImage.OrNull()?.Cleanup();
        _inlineTextIcon.OrNull()?.SceneObject.Active = false;
        _nonCityRewardDisplayRoot.OrNull()?.Active = false;
        // Undoes what ShowCharacter and ShowBoard do to the icon, or a loot box after a courier
        // would have no picture.
        _iconImage.OrNull()?.Enabled = true;
    }

    /// <summary>
    /// Used for the count of loot boxes; the currency and token texts format their numbers
    /// themselves.
    /// </summary>
    public virtual string GetNumberFormat(int number) => number.ToFormattedNumber();
    public virtual void SetMultiplierText(int value) => _nameText.OrNull()?.SetText(() => string.Create(CultureInfo.InvariantCulture, $"+{value}"));

    public virtual void SetCurrencyText(BaseCurrencyVisuals visuals, int amount)
    {
        // The format is settled here, once, while the text itself is built when the getter runs.
        // With "+{0}" a number formatted as 50 reads "+50"; a currency's own format replaces that
        // if it isn't empty and isn't ignored.
        var format = !_ignoreCustomCurrencyFormat && visuals.CustomFormat.Length > 0 ? visuals.CustomFormat : DefaultCurrencyFormat;
        _nameText.OrNull()?.SetText(() => _showCurrencyType
            ? LocalizationHelper.GetCurrencyRewardText(visuals.Type, amount)
            : string.Format(CultureInfo.InvariantCulture, format, amount.ToFormattedNumber()));
    }

    public virtual void SetSeasonTokenText(int amount)
    {
        // Callers may come here without SetData, so the inline icon is hidden here as well as in
        // Cleanup.
        _inlineTextIcon.OrNull()?.SceneObject.Active = false;
        _nameText.OrNull()?.SceneObject.Active = true;
        _nameText.OrNull()?.SetText(() => string.Format(CultureInfo.InvariantCulture, DefaultCurrencyFormat, amount.ToFormattedNumber()));
    }

    /// <summary>
    /// Cleanup leaves the loader alone, so it is cleaned here.
    /// </summary>
    protected override void OnDisabled() => _iconImageLoader.OrNull()?.Clean();

    private void ShowLootBox(RewardItemData item, bool show3DModel, bool showText)
    {
        // Cleanup has turned this root off. Boxes, currencies and season tokens turn it on again,
        // while couriers, boards and upgrades leave it off.
        _nonCityRewardDisplayRoot.OrNull()?.Active = true;
        if (GameDataManager.Instance.LootBoxes?.GetLootBoxData(item.ID) is not { } box)
        {
            EngineLog.Error($"No loot box data found for {item.ID}. Skipping reward item display.");
            return;
        }
        if (show3DModel) ItemVisualsSystem?.GetLootBoxMenuModel(box.VisualId)?.Copy(_3DModelRoot);
        else SetIcon(ItemVisualsSystem?.GetLootBoxIcon(box.VisualId));
        // Without text, both the name and the number keep what they had.
        if (!showText) return;
        _nameText.OrNull()?.SetText(() => Texts.GetString(box.Name));
        NumberText.OrNull()?.Text = GetNumberFormat(item.Value);
    }

    private void ShowCurrency(CurrencyType type, int amount, bool show3DModel)
    {
        _nonCityRewardDisplayRoot.OrNull()?.Active = true;
        // The picture, the text and the inline icon all come from the visuals, so nothing more is
        // set without them.
        if (ItemVisualsSystem?.GetCurrencyVisuals(type) is not { } visuals) return;
        var pack = visuals.GetPackVisuals(amount);
        // A model comes first if it is wanted, then the CurrencyImage, which picks the pack icon
        // itself and follows later refreshes, and the plain icon last. If there is no pack for the
        // amount, that icon is emptied.
        if (show3DModel) pack?.GetMenuModelTemplate()?.Copy(_3DModelRoot);
        else if (_currencyImage.IsAlive()) _currencyImage.SetCurrencyAsPack(type, amount);
        else SetIcon(pack?.GetIcon());
        SetCurrencyText(visuals, amount);
        if (!_inlineTextIcon.IsAlive()) return;
        (_inlineTextIcon.Sprite, _inlineTextIcon.SceneObject.Active) = (visuals.Icon, visuals.ShowIconWithAmount);
    }

    private void ShowCharacter(string character, string? outfit)
    {
        // The text names the courier in any outfit; the outfit changes only the figure.
        _nameText.OrNull()?.SetText(() => LocalizationHelper.GetCharacterName(character));
        // Only the image is switched off, not its object, so that whatever hangs below it stays
        // active. The figure takes its place.
        _iconImage.OrNull()?.Enabled = false;
        // A template without a render image shows the name alone, as the multipliers are set only
        // after the figure.
        if (!_characterRenderImage.IsAlive()) return;
        _characterRenderImage.ShowCharacter(character, outfit, _characterVisualMode, usePoseAnimator: true);
        if (character.Length == 0) _multiplierWidget.OrNull()?.Hide();
        else _multiplierWidget.OrNull()?.SetMultipliers(AppManagers.ScoreMultiplier.GetCharacterMultipliers(character));
    }

    private void ShowBoard(string board, string? upgrade)
    {
        _nameText.OrNull()?.SetText(() => LocalizationHelper.GetBoardName(board));
        _iconImage.OrNull()?.Enabled = false;
        if (!_hoverboardRenderImage.IsAlive()) return;
        // SetData's Cleanup has reset CurrentBoard, so the board is loaded again even if the same
        // one was shown before.
        _hoverboardRenderImage.ShowBoard(board, upgrade);
        if (board.Length == 0) _multiplierWidget.OrNull()?.Hide();
        else _multiplierWidget.OrNull()?.SetMultipliers(AppManagers.ScoreMultiplier.GetBoardMultipliers(board));
    }

    private void ShowUpgrade(string? id)
    {
        // For other upgrades the name and icon stay as they were.
        if (id is not ("doubleCoins" or "token_multiplier_high" or "token_multiplier_low")) return;
        // Both token upgrades share one name and picture; the low and the high one look alike
        // here.
        var isCoins = id == "doubleCoins";
        _nameText.OrNull()?.SetText(() => Texts.GetString(isCoins ? "products.coinDoubler.name" : "ui.tokenDoubler.name"));
        LoadIcon(isCoins ? "icon_upgrade_double_coins" : SeasonToken);
    }

    private void ShowSeasonTokens(int amount)
    {
        // Outside a season the root stays hidden, as Cleanup left it, and no token picture is
        // requested.
        if (AppManagers.SeasonHunt.CurrentSeasonHunt == null) return;
        _nonCityRewardDisplayRoot.OrNull()?.Active = true;
        LoadIcon(SeasonToken);
        SetSeasonTokenText(amount);
    }

    /// <summary>
    /// Built on each call, so that it follows the season's current look.
    /// </summary>
    private static string SeasonToken => $"hunt_token_{SeasonLook.Token}_preview";

    /// <summary>
    /// Takes a bare name: "icon_upgrade_double_coins" becomes
    /// "pictures/icons/icon_upgrade_double_coins".
    /// </summary>
    private void LoadIcon(string id) => _iconImageLoader.OrNull()?.Request(string.Format(CultureInfo.InvariantCulture, PictureFormat, id));

    private void SetIcon(Sprite? icon)
    {
        // A null icon empties the image, so that no picture of an earlier reward remains.
        if (_iconImage.IsAlive()) _iconImage.Sprite = icon;
    }
}
