/*
 * Runs a shared step for both containers first, which loads the token as a model or as a flat
 * image, depending on _show3DModel. Each container then gives ShowName a function that makes its
 * text. With no season hunt the shared step logs an error and loads neither, yet the text is still
 * set.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows what the present season is about finding, flat or in the round.</summary>
public abstract class BaseSeasonHuntTokenRewardContainer : ModularRewardContainer3D
{
    [Authored] private SeasonHuntTokenRenderImage? _modelLoader;
    [Authored] private SeasonHuntTokenImageLoader? _imageLoader;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        if (AppManagers.SeasonHunt.CurrentSeasonHunt == null) EngineLog.Error($"No season hunt data found for {item?.ID}. Skipping reward item display.");
        else if (_show3DModel) _modelLoader.OrNull()?.LoadToken();
        else _imageLoader.OrNull()?.LoadToken();
    }
}

/// <summary>Tokens of the season, and how many.</summary>
public sealed class SeasonHuntTokenRewardContainer : BaseSeasonHuntTokenRewardContainer
{
    /// <summary>With {0} for how many: the text itself, or its key.</summary>
    [Authored] private string _amountFormat = "{0}";
    [Authored] private bool _isFormattedString;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        var amount = item!.Value;
        // Showing only the amount wins over both formats. Otherwise _isFormattedString decides
        // whether the localization gets _amountFormat or it serves as the format itself: "{0}"
        // then gives the bare amount, "+{0}" would put a plus before it.
        ShowName(() => NameDisplayMode == NameDisplayMode.ShowOnlyAmount ? amount.ToFormattedNumber()
            : _isFormattedString ? AppManagers.Localization.FormatString(_amountFormat, amount.ToFormattedNumber())
            : string.Format(CultureInfo.InvariantCulture, _amountFormat, amount.ToFormattedNumber()));
    }
}

/// <summary>Tokens count more for a while.</summary>
public sealed class SeasonHuntTokenMultiplierRewardContainer : BaseSeasonHuntTokenRewardContainer
{
    [Authored] private string _productNameKey = "ui.tokenDoubler.name";

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        ShowName(() => AppManagers.Localization.GetString(_productNameKey));
    }
}
