/*
 * Runs the mailbox against a backend that answers in memory, together with letters from the game
 * data, and checks what is shown, what a claim pays and what is refused. The constructor sets up
 * the HTTP answers and three local letters; a test then changes _letters or _claimAnswer, moves
 * _clock and calls FetchMail before it looks at _mails. Fetches in quick succession are held back,
 * so a test that needs a second one first lets an hour or a day pass. The class is its own source
 * of identity tokens.
 */
using System.Net;
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Json;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Base.Http;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.Profile;
using MAVRO.LiveEvents.MailBox;
using MAVRO.Profile.Merging;
using MAVRO.Profile.Storage;
using WallClock = MAVRO.Game.Tests.Economy.WallClock;

namespace MAVRO.Game.Tests.LiveEvents;

public sealed class MailTests : IIdentityTokens, IDisposable
{
    /// <summary>
    /// One letter from the backend, with a link in its body that should end up apart from the text,
    /// and two keys as its attachment.
    /// </summary>
    private const string Letters = """{"mail":[{"ID":"far","Expires":"2027-03-01T00:00:00Z","Body":"Hello<link=https://a.test>There</link>","Attachments":[{"type":"Currency","id":"Keys","value":2}]}]}""";

    private readonly WallClock _clock = new("2027-01-04 09:00", "Europe/Berlin");
    private readonly Household _household = new();
    private readonly MailBoxManager _mails;
    private string _letters = Letters;
    /// <summary>
    /// While this is null the backend answers a claim with status 500.
    /// </summary>
    private string? _claimAnswer;
    /// <summary>
    /// Counts the requests for the list of letters, which shows whether a fetch reached the backend
    /// at all.
    /// </summary>
    private int _fetched;

    public MailTests()
    {
        var services = AppServices.Instance;
        services.Identity = this;
        services.Initialize(new HttpClient(new Answers(async (request, _) =>
        {
            // Makes the answer arrive later and not within the call, as it would over a network.
            await Task.Yield();
            var path = request.RequestUri!.AbsolutePath;
            if (path.EndsWith("/mail", StringComparison.Ordinal)) _fetched++;
            // A claim gets _claimAnswer, the list gets _letters, and other paths an empty object.
            // All three are read at the time of the request, so a test can change them between two
            // calls.
            var answer = path.EndsWith("/claim", StringComparison.Ordinal) ? _claimAnswer : path.EndsWith("/mail", StringComparison.Ordinal) ? _letters : "{}";
            return new(answer == null ? HttpStatusCode.InternalServerError : HttpStatusCode.OK) { Content = new StringContent(answer ?? "") };
        })));
        services.SetupEndpoint("https://meta.test");
        _mails = new();
        // Takes out the letters the game brings, so that those below are the only local ones.
        GameDataManager.Instance.MailBox!.Entries.Clear();
        Write("gift", 1, MailReadStrategy.DeleteAfterRead, new RewardItemData { Type = RewardType.Currency, ID = "Coins", Value = 70 });
        Write("kept", 2, MailReadStrategy.KeepAfterRead);
        // Starts on the 5th while the clock shows the 4th, so it stays hidden until a day has
        // passed.
        Write("soon", 5, MailReadStrategy.KeepAfterRead);
    }

    /// <summary>
    /// The letters in the order of the mailbox, with a star after those that have been read.
    /// </summary>
    private string Shown => string.Join(" ", _mails.Mailbox.Select(mail => mail.ID + (mail.IsRead ? "*" : "")));

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
    }

    Task<AuthIdentityToken> IIdentityTokens.ProvideIdentityToken(CancellationToken cancellation) => Task.FromResult(new AuthIdentityToken("token", DateTime.MaxValue));
    Task IIdentityTokens.RefreshIdentityAfterExpiration() => Task.CompletedTask;

    [Fact]
    public async Task Letters_come_from_afar_and_from_the_game()
    {
        await _mails.FetchMail(default);
        Assert.Equal(("gift kept far", 3, "Hello", "There"), (Shown, _mails.GetUnreadCount(), _mails.Get("far")!.Body, _mails.Get("far")!.LinkLabel));
        // No time has passed since the first fetch, so the count of requests stays at 1.
        await _mails.FetchMail(default); // too soon
        Assert.Equal(1, _fetched);
        await _mails.MarkRead(_mails.Get("kept")!);
        _clock.Now = _clock.Now.AddDays(1);
        await _mails.FetchMail(default);
        Assert.Equal("gift kept* soon far", Shown);
    }

    /// <summary>Without the last fractions of a second, or as New York reads it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5 * 3600)]
    public async Task A_letter_may_have_no_end(int secondsOff)
    {
        // An end this close to the largest date still means none, although it isn't equal to
        // DateTime.MaxValue. HasExpiration must be false and the letter shown.
        GameDataManager.Instance.MailBox!.Entries["entry_gift"].EndTime = DateTime.MaxValue.AddSeconds(-secondsOff);
        await _mails.FetchMail(default);
        Assert.Equal(("gift kept far", false), (Shown, _mails.Get("gift")!.HasExpiration));
    }

    [Fact]
    public async Task A_letter_may_be_open_while_all_are_fetched_anew()
    {
        await _mails.FetchMail(default);
        // Held over the second fetch, like a letter open on the screen. Claiming and marking the
        // old objects must still reach the mailbox: the gift goes and the other gets its star.
        var (gift, kept) = (_mails.Get("gift")!, _mails.Get("kept")!);
        _clock.Now = _clock.Now.AddHours(1);
        await _mails.FetchMail(default);
        await _mails.ClaimMail(gift);
        await _mails.MarkRead(kept);
        Assert.Equal("kept* far", Shown);
    }

    /// <summary>What can't be claimed now waits. What was claimed is gone, whatever name its entry has in the game data.</summary>
    [Fact]
    public async Task A_letter_gives_what_is_in_it_once()
    {
        var wallet = Household.Profile.Wallet;
        wallet.SetCurrency(CurrencyType.Coins, 0);
        wallet.SetCurrency(CurrencyType.Keys, 0);
        await _mails.FetchMail(default);
        var (gift, far) = (_mails.Get("gift")!, _mails.Get("far")!);
        Assert.Equal(70, Assert.Single((await _mails.ClaimMail(gift))!).Value);
        // Already claimed, so null. The next line gives null as well, but because the backend
        // refuses, and that letter stays.
        Assert.Null(await _mails.ClaimMail(gift));
        Assert.Null(await _mails.ClaimMail(far));
        Assert.Equal(("kept far", 70, 0), (Shown, wallet.GetCurrency(CurrencyType.Coins), wallet.GetCurrency(CurrencyType.Keys)));
        // The letter itself speaks of two keys and the answer to the claim of five; the answer is
        // what counts.
        _claimAnswer = """{"attachments":[{"type":"Currency","id":"Keys","value":5}]}""";
        Assert.Equal(5, Assert.Single((await _mails.ClaimMail(far))!).Value);
        Assert.Equal(("kept", 5), (Shown, wallet.GetCurrency(CurrencyType.Keys)));
        _clock.Now = _clock.Now.AddHours(1);
        await _mails.FetchMail(default); // the backend never heard that it arrived
        // Empty and not null: the claim goes through, but the five keys were paid before and
        // aren't paid again.
        Assert.Empty((await _mails.ClaimMail(_mails.Get("far")!))!);
        Assert.Equal(5, wallet.GetCurrency(CurrencyType.Keys));
    }

    /// <summary>As if somebody had got a newer version between the two.</summary>
    [Theory]
    [InlineData("Umbrella", "red")]
    [InlineData("Character", "somebody.else")]
    [InlineData("Currency", "Feathers")]
    [InlineData("LootBox", "hat_box")]
    public async Task What_only_a_newer_version_knows_waits_for_it(string type, string id)
    {
        var wallet = Household.Profile.Wallet;
        wallet.SetCurrency(CurrencyType.Keys, 0);
        await _mails.FetchMail(default);
        // Kept as the exact piece of JSON, because Reload looks for it in the saved wallet. That
        // works only if the wallet writes type and id in the same form.
        var gift = $"\"type\":\"{type}\",\"id\":\"{id}\"";
        _claimAnswer = $$"""{"attachments":[{ {{gift}},"value":2},{"type":"Currency","id":"Keys","value":5}]}""";
        // The five keys are paid at once; the unknown gift is laid aside in the wallet, and
        // GiveKept has nothing to give while it is still unknown.
        Assert.Equal(5, Assert.Single((await _mails.ClaimMail(_mails.Get("far")!))!).Value);
        Assert.Empty(AppManagers.Rewards.GiveKept());
        Assert.Equal(5, wallet.GetCurrency(CurrencyType.Keys));

        // Saves the wallet and reads it back with the unknown gift turned into keys, as if this
        // version now knew it.
        WalletModel Reload() => JsonApi.Deserialize<WalletModel>(ProfileSerializer.SerializeAsString(wallet).Replace(gift, "\"type\":\"Currency\",\"id\":\"Keys\""))!;
        // Two copies that both still hold the gift, one for this device and one for another.
        var (newer, elsewhere) = (Reload(), Reload());
        Household.Profile.Wallet = newer;
        Assert.Equal(2, Assert.Single(AppManagers.Rewards.GiveKept()).Value);
        // The gift has been given here. The copy from elsewhere must not bring it back, so the
        // keys stay at the five from before plus two.
        new WalletModelMerger().Merge(newer, elsewhere, new(_clock.Now, null)); // another device still has it
        Assert.Empty(AppManagers.Rewards.GiveKept());
        Assert.Equal(7, newer.GetCurrency(CurrencyType.Keys));
    }

    /// <summary>Whoever made the mistake can send the letter again.</summary>
    [Theory]
    [InlineData("""{"type":"LootBox","id":"mystery_box","value":300000}""")]
    [InlineData("""{"type":"Currency","id":"Keys","value":2147483647}""")]
    [InlineData("""{"type":"Currency","id":"Keys","value":-5}""")]
    public async Task A_gift_that_nobody_can_mean_is_refused_whole(string gift)
    {
        var before = ProfileSerializer.SerializeAsString(Household.Profile.Wallet);
        await _mails.FetchMail(default);
        // Five harmless keys stand before the impossible gift. The claim must give null, leave the
        // wallet exactly as it was and keep the letter, so nothing may be paid before all of it
        // has been checked.
        _claimAnswer = $$"""{"attachments":[{"type":"Currency","id":"Keys","value":5},{{gift}}]}""";
        Assert.Null(await _mails.ClaimMail(_mails.Get("far")!));
        Assert.Equal(("gift kept far", before), (Shown, ProfileSerializer.SerializeAsString(Household.Profile.Wallet)));
    }

    [Fact]
    public async Task A_letter_with_an_endless_heading_costs_no_other()
    {
        // A heading of a million characters, 300000 boxes in one letter and a null entry: each is
        // dropped by itself, and the ordinary letter after them still arrives.
        var endless = $$"""{"ID":"endless","Header":"{{new string('W', 1_000_000)}}"}""";
        const string Rich = """{"ID":"rich","Attachments":[{"type":"LootBox","id":"mystery_box","value":300000}]}""";
        _letters = $$"""{"mail":[{{endless}},{{Rich}},null,{"ID":"far","Expires":"2027-03-01T00:00:00Z"}]}""";
        await _mails.FetchMail(default);
        Assert.Equal("gift kept far", Shown);
        // A list of 300000 empty letters yields none, and the local letters stay. The one from
        // afar is gone, as this answer no longer has it.
        _letters = $$"""{"mail":[{{string.Join(',', Enumerable.Repeat("{}", 300_000))}}]}""";
        _clock.Now = _clock.Now.AddHours(1);
        await _mails.FetchMail(default);
        Assert.Equal("gift kept", Shown);
    }

    /// <summary>It would take seconds to lay out.</summary>
    [Fact]
    public void A_letter_without_an_end_is_cut()
    {
        // Twelve characters, 20000 times, make 240000; the body that is left has exactly 10000.
        var mail = new Mail { Body = string.Concat(Enumerable.Repeat("<b>very</b> ", 20_000)) };
        mail.Process();
        Assert.Equal(10_000, mail.Body.Length);
    }

    /// <summary>Also a letter from afar, which comes again as long as the backend hasn't heard that it arrived.</summary>
    [Theory]
    [InlineData("gift", CurrencyType.Coins)]
    [InlineData("far", CurrencyType.Keys)]
    public Task A_killed_game_pays_a_letter_once(string id, CurrencyType currency)
    {
        _claimAnswer = """{"attachments":[{"type":"Currency","id":"Keys","value":5}]}""";
        return new LastSave().AssertPaidOnce(async () =>
        {
            // An hour on at each call, or the fetch would come too soon and be skipped. If the
            // letter is gone by then, there is nothing to claim, and that counts as paid once too.
            _clock.Now = _clock.Now.AddHours(1);
            await _mails.FetchMail(default);
            if (_mails.Get(id) is { } mail) await _mails.ClaimMail(mail);
        }, () => Household.Profile.Wallet.GetCurrency(currency));
    }

    /// <summary>
    /// The key in the game data differs from the letter's ID on purpose of the checks above, which
    /// ask by ID. The day goes behind a fixed 0, so only 1 to 9 give a valid date; the letter
    /// starts at midnight of that day.
    /// </summary>
    private static void Write(string id, int day, MailReadStrategy strategy, params RewardItemData[] gifts) =>
        GameDataManager.Instance.MailBox!.Entries["entry_" + id] = new()
        {
            ID = id,
            StartTime = WallClock.At($"2027-01-0{day}"),
            ReadStrategy = strategy,
            Attachments = gifts,
        };
}
