/*
 * Checks how a currency finds the picture for an amount and what happens when its pictures don't
 * exist. The visuals are read from a piece of XML in a library of their own, which is also given
 * to the shared AssetManager, so that preloading looks for addresses nobody has.
 */
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Authoring;

namespace MAVRO.Game.Tests.Content;

public class VisualsTests
{
    private const string Coins = """
        <KeyedAssetCurrencyVisuals Type="Coins" IconAddressFormat="gone_{0}" AddressType="Season">
          <Packs>
            <KeyedAssetCurrencyPackVisuals To="100" />
            <KeyedAssetCurrencyPackVisuals From="100" To="1000" />
          </Packs>
        </KeyedAssetCurrencyVisuals>
        """;

    [Fact]
    public void AnAmountHasALookOfItsSize_AndMissingPicturesKeepNobodyWaiting()
    {
        using var stage = new Stage();
        var library = new ContentLibrary(GameContent.Code);
        library.Add("coins", () => Coins);
        AssetManager.Instance.Content = new KeyedAssets(library);
        var coins = library.Get<KeyedAssetCurrencyVisuals>("coins");
        // From is exclusive and To inclusive: 100 is still in the first pack and 101 in the
        // second. 0 has no pack, shown as -1, and 5000 lies above the last To but keeps the last
        // pack.
        Assert.Equal([-1, 0, 0, 1, 1], new[] { 0, 1, 100, 101, 5000 }.Select(amount => coins.GetPackVisuals(amount) is { } pack ? pack.From / 100 : -1));
        Assert.Equal("gone_event_coin_purple", KeyedAssetCurrencyVisuals.GetVisualAddress(CurrencyVisualAddressType.Season, "gone_{0}"));

        var done = CurrencyType.None;
        coins.PreloadAssets(type => done = type);
        // None means that the callback hasn't come. It has to come within 20 frames even though
        // the icon is missing, and the icon then stays null.
        for (var i = 0; i < 20 && done == CurrencyType.None; i++)
        {
            stage.RunFrame(1 / 60f);
            AssetManager.Instance.Update();
        }
        Assert.Equal((CurrencyType.Coins, null), (done, coins.Icon));
    }
}
