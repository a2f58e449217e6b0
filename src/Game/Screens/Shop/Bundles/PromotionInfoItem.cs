/*
 * Renders one item of a bundle as a text, with an icon or an owned mark where they apply. SetData
 * first puts the row back to its plain state, then switches on the reward type: amounts get a
 * number and an icon, characters and boards a name and their ownership, the others a description
 * or name.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>One thing of a bundle: what it is, or how many.</summary>
public sealed class PromotionInfoItem : Component
{
    [Authored] private Color _ownedTextColor, _ownedBGColor;
    [Authored] private RichTextLocalized _text;
    [Authored] private Image _icon, _backgroundImage;
    [Authored] private SceneObject _ownedIndicator;

    /// <summary>
    /// The authored colours, read at the first ShowOwned before anything is overwritten; null means
    /// not read yet.
    /// </summary>
    private Color? _textColor, _backgroundColor;

    private static UIItemVisualsSystem? Visuals => SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();

    public void SetData(RewardItemData item)
    {
        // Reset before the switch, because no case sets both the mark and the icon, and a reused
        // row would keep what its last item left.
        ShowOwned(false);
        _icon.SceneObject.Active = false;
        switch (item.Type)
        {
            case RewardType.LootBox: _text.SetText(() => LocalizationHelper.GetLootBoxDescription(item.ID)); break;
            case RewardType.Currency: ShowAmount(item, Visuals?.GetCurrencyPackIcon(item.GetCurrencyType(), 1)); break;
            case RewardType.Character:
                var outfit = item.GetCharacterOutfitId();
                // A default outfit gives the character's name alone, another one "name + outfit".
                _text.SetText(() =>
                {
                    var name = LocalizationHelper.GetCharacterName(outfit.Character!);
                    return outfit.IsDefault ? name : $"{name} + {LocalizationHelper.GetOutfitName(outfit.Character!, outfit.Outfit!)}";
                });
                ShowOwned(AppManagers.Characters.IsOwned(outfit));
                break;
            case RewardType.Hoverboard:
                var board = item.GetBoardUpgradeId();
                _text.SetText(() => board.IsDefault ? LocalizationHelper.GetBoardName(board.Board!) : LocalizationHelper.GetBoardAndPowerFormatted(board));
                ShowOwned(AppManagers.Boards.IsOwned(board));
                break;
            // The default label is taken only when no other case matches, wherever it stands, so
            // ScoreMultiplier below is still reached.
            default: _text.SetText(() => AppManagers.Rewards.GetLocalizedRewardName(item)); break;
            case RewardType.ScoreMultiplier: ShowAmount(item, Visuals?.GetScoreMultiplierIcon(ScoreMultiplierType.PermanentMissionSetMultiplier)); break;
        }
    }

    /// <summary>
    /// Without an icon the image stays hidden and the number stands alone.
    /// </summary>
    private void ShowAmount(RewardItemData item, Sprite? icon)
    {
        (_icon.Sprite, _icon.SceneObject.Active) = (icon, icon != null);
        _text.SetText(() => item.Value.ToFormattedNumber());
    }

    /// <summary>Rows are used again, so the colours come back.</summary>
    private void ShowOwned(bool isOwned)
    {
        _ownedIndicator.Active = isOwned;
        _textColor ??= _text.GetTextObject()!.Color;
        _backgroundColor ??= _backgroundImage.Color;
        _text.SetColor(isOwned ? _ownedTextColor : _textColor.Value);
        _backgroundImage.Color = isOwned ? _ownedBGColor : _backgroundColor.Value;
    }
}
