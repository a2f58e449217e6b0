/*
 * Covers the small services of the app's core: language choice, storage space, support mail and
 * server time. Most tests build the service themselves with a clock, a disk size or a link opener
 * they control. The network test works on the shared AppCore instead and has to put it back.
 */
using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Device;
using MAVRO.Game.Tests.Economy;
using MAVRO.Platform.Overlay;

namespace MAVRO.Game.Tests.App;

public class AppCoreTests
{
    /// <summary>
    /// A full match wins, then the bare language, so de-AT gives de. Chinese goes by script, with
    /// Hant leading to zh-hk and the rest to zh-cn, and the old code "in" becomes id. An unknown id
    /// falls back on the second argument, and without that on English.
    /// </summary>
    [Theory]
    [InlineData("pt_BR", "pt", "pt-br")]
    [InlineData("de-AT", "de", "de")]
    [InlineData("zh", "zh", "zh-cn")]
    [InlineData("zh_Hans_SG", "zh", "zh-cn")]
    [InlineData("zh-Hant-TW", "zh", "zh-hk")]
    [InlineData("in_ID", "in", "id")]
    [InlineData("xx", "fr", "fr")]
    [InlineData("tlh", null, "en")]
    [InlineData("", "", "en")]
    public void The_device_speaks_one_of_our_languages(string id, string? language, string expected) =>
        Assert.Equal(expected, new AppLanguage(id, language, "").DeviceCultureInfo.Name.ToLowerInvariant());

    /// <summary>
    /// Units step by 1024, so 5,000,000 / 1,048,576 gives 4.77 MB. TB is the last unit, which is
    /// why 3 &lt;&lt; 50 shows as 3072 TB.
    /// </summary>
    [Theory]
    [InlineData(0, "0.00 B")]
    [InlineData(1023, "0.00 B")]
    [InlineData(5_000_000, "4.77 MB")]
    [InlineData(1048576, "1.00 MB")]
    [InlineData(3L << 50, "3072.00 TB")]
    public void Sizes_are_shown_in_the_largest_unit_that_fits(long bytes, string text) => Assert.Equal(text, AppStorageSpace.GetFormattedBytes(bytes));

    /// <summary>
    /// Free space comes in units of 1,048,576 bytes: 95 of them make 99,614,720 and fall short, 96
    /// make 100,663,296 and are enough.
    /// </summary>
    [Theory]
    [InlineData(95, false)]
    [InlineData(96, true)]
    public void The_player_is_warned_below_a_hundred_million_bytes(long megabytes, bool isEnough) =>
        Assert.Equal(isEnough, new AppStorageSpace(() => megabytes).HasMinimumSpace());

    [Fact]
    public void A_disk_that_takes_nothing_is_told_of_once_until_it_takes_something_again()
    {
        using var stage = new Stage();
        var free = 0L;
        var (space, told) = (new AppStorageSpace(() => free), new List<string>());
        foreach (var megabytes in (long[])[500, 0, 0, 500, 0])
        {
            free = megabytes;
            // The caller lifts the mark once there is space again. Without this the last 0 would
            // stay silent, as the second 0 in a row does.
            if (free > 0) space.HasWarned = false;
            _ = space.WarnIfNeeded(Path.GetTempPath());
            stage.RunFrame(0.1f);
            told.Add(stage.Part<LocalOverlay>().Card == null ? "" : "told");
            // Closing the card keeps it from being counted again in the next pass.
            stage.Part<LocalOverlay>().Card?.Press(0);
        }
        Assert.Equal(["", "told", "", "", "told"], told);
    }

    [Fact]
    public void A_letter_says_what_it_was_given_and_nothing_else()
    {
        using var stage = new Stage();
        var opened = "";
        stage.Part<WebLinks>().Opener = link => (opened = link).Length > 0;
        new AppEmail().SetAddress("help@vantor.example").SetSubject("Lost & found").AddToBody("Build", "7&bcc=all@vantor.example").AddToBreakLineToBody().AddToBody("Hello there").Send();
        // The & and = inside a value are escaped, so "7&bcc=all..." remains text in the body and
        // does not become a field of its own.
        Assert.Equal("mailto:help%40vantor.example?subject=Lost%20%26%20found&body=Build%3A%207%26bcc%3Dall%40vantor.example%0A%0A%0AHello%20there%0A", opened);
    }

    [Fact]
    public void Server_time_follows_the_client_from_where_the_server_set_it()
    {
        using var clock = new WallClock("2030-05-01");
        var time = new AppTime { Client = { Clock = clock } };
        time.Initialize();
        Assert.Equal(new(2030, 5, 1), time.ServerTime);

        time.SetServerTime(new(2031, 1, 1));
        clock.Now = clock.Now.AddDays(1);

        Assert.Equal(new(2031, 1, 2), time.ServerTime);
    }

    /// <summary>What ends at a date ended early or late for whoever had set the device's clock.</summary>
    [Fact]
    public void The_network_tells_the_game_the_servers_time()
    {
        using var clock = new WallClock("2030-05-01", "Asia/Tokyo");
        var network = new SwitchedNetwork { TimeThere = new(2031, 1, 1, 0, 0, 0, DateTimeKind.Utc) };
        AppCore.Network.Initialize(network);
        try
        {
            network.Change(true);
            // Midnight UTC is nine in the morning in Tokyo, so server time is kept in the device's
            // zone. The minute allows for time that passes during the test.
            Assert.Equal(new(2031, 1, 1, 9, 0, 0), AppCore.Time.ServerTime, TimeSpan.FromMinutes(1));
        }
        finally
        {
            AppCore.Network.Initialize(new SwitchedNetwork());
            // Disposed ahead of its using, so that Initialize starts the shared time from the
            // ordinary clock again.
            clock.Dispose();
            AppCore.Time.Initialize();
        }
    }
}
