/*
 * Shows a promotion either as one background picture or as separate reward widgets, one for each
 * product. BuildPromotion chooses by BackgroundImageId, then sets the badge and stores the end of
 * the promotion's time slot, which OnUpdate hands to the time indicator. SetRenderElements and
 * CleanupElement do the base class's work first and then pass the call on to the reward widgets.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>Shows the three things of a promotion, or one picture of them all.</summary>
public sealed class ThreeSeparateItemsShopWidget : ProductShopWidget
{
    [Authored] private SceneObject _productsRoot;
    [Authored] private BaseRewardWidget[] _rewardItemWidgets = [];
    [Authored] private Image? _promotedImage;
    [Authored] private ImageLoader? _promotedImageLoader;
    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private SceneObject? _badgeRoot;
    [Authored] private RichTextLocalized? _badgeText;

    private DateTime _endTime;

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange)
    {
        base.SetRenderElements(renderCamera, modelRoot, orthoCamera, onViewportChange);
        // The reward widgets take camera and model root together; with one missing they get
        // neither.
        if (renderCamera == null || modelRoot == null) return;
        foreach (var widget in _rewardItemWidgets) widget.SetRenderElements(renderCamera, modelRoot.SceneObject);
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        foreach (var widget in _rewardItemWidgets) widget.OrNull()?.Cleanup();
    }

    protected override void BuildPromotion()
    {
        base.BuildPromotion();
        if (PromotionDisplayData == null) return;
        var background = PromotionDisplayData.BackgroundImageId;
        if (_promotedImage.IsAlive()) _promotedImage.Enabled = !string.IsNullOrEmpty(background);
        // Picture and products exclude each other: a background id turns the picture on and the
        // products off, and without one it is the other way round.
        _productsRoot.Active = string.IsNullOrEmpty(background);
        if (!_productsRoot.Active) _promotedImageLoader.OrNull()?.Request(background, null);
        else if (PromotionData!.ProductsData!.Count != _rewardItemWidgets.Length)
        {
            // Widget i takes the first item of product i, so the counts must match: with 2
            // products for 3 widgets, i = 2 would run past the end of the products.
            AppLegacyLoggers.Instance.UI.Warning(string.Format(
                CultureInfo.InvariantCulture, "Different number of reward item widgets and products for {0}. Please fix! Products: {1} Reward item widgets: {2}",
                SceneObject.Name, PromotionData.ProductsData.Count, _rewardItemWidgets.Length));
            return;
        }
        else
            for (var i = 0; i < _rewardItemWidgets.Length; i++) _rewardItemWidgets[i].SetData(PromotionData.ProductsData[i].Items.FirstOrDefault());
        ShowBadge();
        // Looked up once for each build, so that OnUpdate has only a stored value to pass on.
        _endTime = AppManagers.Scheduler.GetTimeSlotStatus(ScheduledPromotionData!.TimeSlot).EndTime;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        _timeIndicator.SetTargetTime(_endTime);
    }

    private void ShowBadge()
    {
        if (!_badgeRoot.IsAlive()) return;
        var amount = PromotionData!.AdvertisedAddedValueAmount;
        // The badge needs an amount of at least 1; with 0 it is turned off and no text is set.
        _badgeRoot.Active = amount >= 1;
        if (!_badgeRoot.Active) return;
        // The amount is captured with the key, so the text can be formatted again without going
        // back to the promotion.
        if (PromotionDisplayData!.SharedDisplayData?.AddedValueTextKey is { Length: > 0 } key)
            _badgeText.OrNull()?.SetText(() => AppManagers.Localization.FormatString(key, amount));
        else AppLegacyLoggers.Instance.UI.Warning("You are trying to refresh the text of the badge but the config doesn't contain a localization key");
    }
}
