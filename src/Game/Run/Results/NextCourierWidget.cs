/*
 * Offers the cheapest courier that is sold for coins and not yet owned, as long as the player owns
 * fewer than two. OnEnabled makes the choice anew each time and keeps its ID in _next, which the
 * button's handler reads to open the characters popup with that courier selected.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;
using MAVRO.Screens.Collection;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Run.Results;

/// <summary>After the first runs: who could run next, and how few coins are missing. Whoever has a second courier knows where they are.</summary>
public sealed class NextCourierWidget : Component
{
    [Authored] private SceneObject _visuals;
    [Authored] private RichTextLocalized _text;
    [Authored] private MAVROButton _button;
    private string? _next;

    public bool IsShown => _visuals.Active;

    /// <summary>To that courier, not to whoever is new in the album.</summary>
    protected override void OnCreated() => _button.OnClick.Add(() =>
    {
        if (_next == null) return;
        var info = new ItemPanelStateInfo { AutoSelectItem = CharacterOutfitIdentifier.DefaultFromCharacter(_next) };
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiCharactersPopupView, info);
    });

    protected override void OnEnabled()
    {
        var couriers = AppManagers.Characters.GetAvailableCharacters();
        // Couriers without a product, or with a price in another currency, drop out here, which is
        // why the price can be read below without a check. If none is left, next is null and the
        // widget hides.
        var next = couriers
            .Where(courier => !courier.IsOwned && courier.GetProduct(null)?.Cost is { CurrencyType: CurrencyType.Coins })
            .MinBy(courier => (int)courier.GetProduct(null)!.Cost!.Value);
        _visuals.Active = next != null && couriers.Count(courier => courier.IsOwned) < 2;
        _next = next?.ID;
        if (next == null || !_visuals.Active) return;
        // At a price of 500 and 420 coins, 80 are missing. With 500 or more it is 0, and the other
        // text is chosen.
        var missing = Math.Max(0, next.GetProduct(null)!.Cost!.Value - AppManagers.Profiles.Current.Wallet.GetCurrency(CurrencyType.Coins));
        _text.SetText(() => missing > 0
            ? AppManagers.Localization.FormatPlural("ui.endRun.nextCourier", missing, missing.ToFormattedNumber(), LocalizationHelper.GetCharacterName(next.ID))
            : AppManagers.Localization.FormatString("ui.endRun.nextCourierNow", LocalizationHelper.GetCharacterName(next.ID)));
    }
}
