/*
 * Reads the magnet's row on the boosts page the way a player sees it, at several upgrade levels
 * and right after a purchase. The constructor fixes the language and registers the upgrade system
 * before a row is made, and Dispose takes the registration back before household and stage go. A
 * test first sets level and purse in the shared profile, then calls Open, and compares what Read
 * gathers from the row with a price that PriceOf looks up.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Text;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Runner.Powers;
using MAVRO.Screens.Shop.Boosts;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Screens;

public sealed class BoostsTests : IDisposable
{
    private readonly ContentLibrary _content = GameContent.Library;
    private readonly UIStage _ui = new();
    private readonly Household _household = new();
    private readonly int _system;

    public BoostsTests()
    {
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new LanguageTables(_content).Read("en")!);
        var upgrades = new MainUpgradeSystem();
        upgrades.InitializeData(_content.Get<SceneObject>("powers/systems").Copy().Add<SystemDataContainer>());
        upgrades.Setup();
        _system = SystemProvider.Instance.Register(upgrades);
    }

    public void Dispose()
    {
        SystemProvider.Instance.Unregister(_system);
        _household.Dispose();
        _ui.Dispose();
    }

    /// <summary>What can be read about the magnet: seconds of the next or last level, seconds by now, and the price.</summary>
    [Theory]
    [InlineData(0, "12 s 10 s", "magnet_1")]
    [InlineData(5, "25 s 21 s", "magnet_6")]
    [InlineData(6, "25 s", null)]
    public void PowerupsShowWhatTheNextLevelBrings(int level, string seconds, string? next)
    {
        // Level 0 is where the profile begins, so that case makes no upgrade.
        if (level > 0) Household.Profile.Upgrades.UpgradePowerupLevel("magnet", level, RewardOrigin.Default);
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 1_000_000);

        Assert.Equal(seconds + PriceOf(next), Read(Open()));
    }

    [Fact]
    public void WhatIsBoughtIsShownAtOnce()
    {
        // The purse holds exactly the first price, so the purchase has to go through with nothing
        // to spare.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, Household.PriceOf("magnet_1"));
        var magnet = Open();

        magnet.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "Cost")!.FakeClick();
        _ui.Run(3);

        Assert.Equal(1, Household.Profile.Upgrades.GetPowerupLevel("magnet"));
        // One level up the figures move along: 12 s, the promise at level 0, is now what the
        // player has, and 14 s is promised.
        Assert.Equal("14 s 12 s" + PriceOf("magnet_2"), Read(magnet));
    }

    /// <summary>
    /// Brings its own leading space, so that no level at all leaves just the seconds. The invariant
    /// culture groups thousands with commas whatever machine runs the test.
    /// </summary>
    private static string PriceOf(string? level) => level == null ? "" : $" {Household.PriceOf(level).ToString("N0", CultureInfo.InvariantCulture)}";

    /// <summary>
    /// Labels without a digit are dropped, so titles and descriptions may change without touching
    /// the expected text.
    /// </summary>
    private static string Read(SceneObject row) => string.Join(' ', row.GetAllBelow<Label>().Select(label => label.Text).Where(text => text.Any(char.IsDigit)));

    private SceneObject Open()
    {
        var magnet = _content.Get<SceneObject>("slices/slice_boosts").Copy().GetBelow<PowerupUpgradeProductWidget>()!.SceneObject;
        _ui.Run(10); // pictures come in their time, and a test doesn't end before they have
        return magnet;
    }
}
