using System.Globalization;
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Collection;

/// <summary>What the player can do with what is looked at.</summary>
public enum ActionButtonType { Hidden, Select, Selected, Purchase, Tokens, Locked, UpgradeToggle }

/// <summary>Takes it, buys it, switches it on, or says what stands in the way: one of these at a time.</summary>
public sealed class SkinnableItemActionButton : Component
{
    [Authored] private MAVROButton _selectButton, _purchaseButton;
    [Authored] private Label _purchaseButtonPrice;
    [Authored] private Image _currencyIcon;
    [Authored] private ToggleButton _turnOnToggle;
    [Authored] private SceneObject _toggleRoot;

    /// <summary>For what can't be pressed.</summary>
    [Authored] private SceneObject _noteRoot;
    [Authored] private RichTextLocalized _noteText;

    public event Action? OnSelectButtonPressed, OnPurchaseButtonPressed;
    public event Action<bool>? OnUpgradeButtonToggled;

    private static WalletModel Wallet => AppManagers.Profiles.Current.Wallet;

    /// <param name="note">For <see cref="ActionButtonType.Selected"/> and <see cref="ActionButtonType.Locked"/>.</param>
    /// <param name="cost">For the two that cost something.</param>
    public void Show(ActionButtonType type, Func<string> note, Currency? cost, bool isOn)
    {
        _selectButton.SceneObject.Active = type == ActionButtonType.Select;
        _purchaseButton.SceneObject.Active = type is ActionButtonType.Purchase or ActionButtonType.Tokens;
        _toggleRoot.Active = type == ActionButtonType.UpgradeToggle;
        _noteRoot.Active = type is ActionButtonType.Selected or ActionButtonType.Locked;
        if (_noteRoot.Active) _noteText.SetText(note);
        if (_toggleRoot.Active) _turnOnToggle.SilentToggle(isOn);
        if (_purchaseButton.SceneObject.Active && cost != null) ShowPrice(type, cost);
    }

    protected override void OnCreated()
    {
        _selectButton.OnClick += () => OnSelectButtonPressed.Raise();
        _purchaseButton.OnClick += () => OnPurchaseButtonPressed.Raise();
        _turnOnToggle.OnToggle += isOn => OnUpgradeButtonToggled.Raise(isOn);
    }

    /// <summary>Tokens are collected for one thing, so it says how many there are.</summary>
    private void ShowPrice(ActionButtonType type, Currency cost)
    {
        _purchaseButton.IsDisabled = cost.IsToken && !Wallet.CanAfford(cost); // what is missing otherwise can be had
        _currencyIcon.SceneObject.Active = cost.Value > 0;
        if (cost.Value > 0) _currencyIcon.Sprite = GameContent.Library.Get<Sprite>($"pictures/icons/{PictureOf(cost.CurrencyType)}.png");
        _purchaseButtonPrice.Text = cost.Value <= 0 ? AppManagers.Localization.GetString("ui.store.free")
            : type == ActionButtonType.Tokens ? string.Create(CultureInfo.InvariantCulture, $"{Wallet.GetCurrency(cost.CurrencyType)}/{cost.Value}")
            : cost.Value.ToFormattedNumber();
    }

    private static string PictureOf(CurrencyType type) => type switch
    {
        CurrencyType.Keys => "key",
        CurrencyType.EventCoins => "event_coin",
        _ when Currency.IsTokenType(type) => "token_" + type.ToString()["Token".Length..].ToLowerInvariant(),
        _ => "coin"
    };
}
