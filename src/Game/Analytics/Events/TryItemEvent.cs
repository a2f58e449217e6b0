using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.Base.Texts;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;

namespace MAVRO.Analytics.Events;

/// <summary>Something was offered to be tried for a while, or after that to be kept.</summary>
/// <param name="kind">"board" or "character": the event and some of its details are named after it.</param>
public abstract class TryItemEvent(string kind) : AnalyticsDataEvent($"trial_{kind}_offered")
{
    private const string DiscountedCurrency = "purchase_discounted_currency", DiscountedValue = "purchase_discounted_value_local";
    private const string FullType = "purchase_full_type", FullPrice = "purchase_full_price", NotSold = "N/A";

    private readonly string _offered = kind + "_offered", _claimed = kind + "_claimed", _popup = kind.ToPascalCase() + "_trial_";

    /// <param name="isPurchasePopup">Keeping it was offered, not trying it.</param>
    /// <param name="reference">The same at its full price.</param>
    public TryItemEvent Configure(bool isPurchasePopup, bool didAccept, ProductData reference, ProductData discounted)
    {
        var store = AppManagers.IAP.GetProduct(discounted.Cost?.IAPId);
        Clear();
        AddParameter(GameNumber, AppManagers.Profiles.Current.Stats.CurrentRun);
        AddParameter(PopupId, GetPopupId(isPurchasePopup));
        AddParameter(_offered, GetOfferedItem(discounted));
        AddParameter(_claimed, didAccept);
        AddParameter(DiscountedCurrency, store?.Metadata.IsoCurrencyCode ?? NotSold);
        if (store != null) AddParameter(DiscountedValue, store.Metadata.LocalizedPrice);
        else AddParameter(DiscountedValue, NotSold);
        AddParameter(FullType, GetCurrencyTypeDescription(reference.Cost!.CurrencyType));
        AddParameter(FullPrice, reference.Cost.Value);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(GameNumber)
        .AddMandatoryNonNull<string>(PopupId)
        .AddMandatoryNonNull<string>(_offered)
        .AddMandatoryNonNull<int>(_claimed, new PropertyValidatorAsIntBool())
        .AddMandatoryNonNull<string>(DiscountedCurrency)
        .AddMandatoryNonNull<double>(DiscountedValue) // a text where the store doesn't have it
        .AddMandatoryNonNull<string>(FullType)
        .AddMandatoryNonNull<int>(FullPrice);

    private string GetPopupId(bool isPurchasePopup) => _popup + (isPurchasePopup ? "iap" : "ad");

    /// <summary>With its outfit or extra. Both kinds write it alike.</summary>
    private static string GetOfferedItem(ProductData product) => CharacterOutfitIdentifier.FromID(product.GetMainItem()?.ID ?? "").ToString();
}

public sealed class TryBoardEvent() : TryItemEvent("board");

public sealed class TryCharacterEvent() : TryItemEvent("character");
