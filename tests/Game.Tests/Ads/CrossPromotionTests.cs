/*
 * Takes made-up offers for other games through their whole life: being chosen, shown, followed,
 * paid for and recognised in a link. The constructor sets a fixed clock, a switchable network and
 * two time slots, and catches analytics events and opened links in lists. Offer puts entries from
 * JSON into the game data, and Open also shows the first of them on a real screen and returns its
 * page. Waiting is done by running frames until a condition holds. Much of this state is shared
 * through static managers, so Dispose detaches it again.
 */
using MAVRO.Ads.CrossPromotion;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Audio;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Device;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Video;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Notices.Popups;
using MAVRO.Screens.Offers;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Ads;

/// <summary>No other game is offered so far: these are made up.</summary>
public sealed class CrossPromotionTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-04 09:00", "Europe/Berlin");
    private readonly ShippedScreens _screens = new();
    private readonly SwitchedNetwork _network = new();
    private readonly List<string> _reports = [], _opened = [];
    private readonly CrossPromoPopupManager _offers = AppManagers.CrossPromotions;

    public CrossPromotionTests()
    {
        AppCore.Network.Initialize(_network);
        AppManagers.Analytics.OnEvent.Add(Note);
        // Answers as if the link had been opened, but only writes it down, so no browser starts.
        _screens.Stage.Part<WebLinks>().Opener = address =>
        {
            _opened.Add(address);
            return true;
        };
        // Winter began yesterday and lasts seven days, so it ends six days from now; spring is
        // still to come. The tests below count on these distances.
        GameDataManager.Instance.Scheduler!.TimeSlots =
        [
            new() { ID = "winter", StartTime = _clock.Now.AddDays(-1), DurationInSeconds = 7 * 86400 },
            new() { ID = "spring", StartTime = _clock.Now.AddDays(60), DurationInSeconds = 86400 }
        ];
    }

    public void Dispose()
    {
        (_network.Available, _network.EverAvailable) = (false, false);
        AppManagers.Analytics.OnEvent.Remove(Note);
        _screens.Dispose();
        _clock.Dispose();
        // Comes last, because a failed check throws and would skip the cleaning up after it.
        Assert.Empty(_screens.Failures);
    }

    [Theory]
    [InlineData("https://shop.example/app?id=5", """https://shop.example/app?id=5&_p={"mavro_xp_popup":"{\"impression_id\":\"i1\",\"source_game\":\"g1\",\"campaign_id\":\"c1\"}"}""")]
    [InlineData("https://shop.example/app?_p={\"a\":\"b\"}&x", """https://shop.example/app?_p={"a":"b","mavro_xp_popup":"{\"impression_id\":\"i1\",\"source_game\":\"g1\",\"campaign_id\":\"c1\"}"}&x=""")]
    [InlineData("https://shop.example/app?_p=xyz", """https://shop.example/app?_p={"xyz":"","mavro_xp_popup":"{\"impression_id\":\"i1\",\"source_game\":\"g1\",\"campaign_id\":\"c1\"}"}""")]
    public void A_link_to_another_game_says_where_the_player_comes_from(string link, string expected)
    {
        var data = new DeepLinkData { ImpressionId = "i1", SourceAppId = "g1", CampaignId = "c1" };
        var made = Utils.EmbedDeeplinkData(link, data);
        // The made link is escaped; undoing that keeps the expected texts readable. They show the
        // three cases: a new _p is added, an existing JSON object keeps its entries, and text that
        // is no JSON becomes a key with an empty value.
        Assert.Equal(expected, Uri.UnescapeDataString(made));

        Impression? arrived = null;
        // Kept in a variable so that the same delegate can be removed again.
        Action<Impression> take = impression => arrived = impression;
        CrossPromoManager.Instance.OnXPComplete.Add(take);
        // Links without usable data: an empty one, one never marked, one whose entry is not JSON
        // and one whose _p is a list. None may throw or report an arrival.
        foreach (var stranger in (string[])["", link, "vantor://x?_p=%7B%22mavro_xp_popup%22%3A%22no%22%7D", "vantor://x?_p=[1]"]) CrossPromoManager.Instance.CheckDeepLinkUrl(stranger);
        Assert.Null(arrived);
        // The round trip: what was embedded above must come out unchanged.
        CrossPromoManager.Instance.CheckDeepLinkUrl(made);
        CrossPromoManager.Instance.OnXPComplete.Remove(take);
        Assert.Equal(("i1", "g1", "c1"), (arrived!.Id, arrived.SourceAppId, arrived.CampaignId));
    }

    [Fact]
    public void The_most_important_offer_comes_as_often_as_it_may()
    {
        Offer("""
            { "id": "later", "timeSlot": "spring", "placements": ["Pre"], "priority": 9, "dailyCap": -1, "sessionCap": -1, "totalCap": -1 },
            { "id": "never", "timeSlot": "winter", "placements": ["Pre"], "priority": 8, "dailyCap": 0, "sessionCap": -1, "totalCap": -1 },
            { "id": "once", "timeSlot": "winter", "placements": ["Pre", "EndRun"], "priority": 7, "dailyCap": 1, "sessionCap": 2, "totalCap": -1 },
            { "id": "also", "timeSlot": "winter", "placements": ["Pre"], "priority": 7, "dailyCap": -1, "sessionCap": -1, "totalCap": -1 },
            { "id": "sign", "timeSlot": "winter", "placements": ["Pre"], "isMainMenuButton": true, "dailyCap": -1, "sessionCap": -1, "totalCap": -1 }
            """);
        // "later" has the highest priority but its slot has not begun, and "never" has a daily cap
        // of 0. That leaves two with priority 7, of which the one listed first wins. A cap of -1
        // sets no limit.
        Assert.Equal(("once", "once", null), (Choose(PopupPlacement.Pre), Choose(PopupPlacement.EndRun), Choose(PopupPlacement.Post)));
        // Offers for the menu button are kept apart: "sign" is found only when asked for with
        // forButton, and the others are not.
        Assert.Equal("sign", Assert.Single(_offers.GetCrossPromotionsToShow(PopupPlacement.Pre, forButton: true)).Id);
        _offers.MarkCrossPromoAsSeen("once");
        Assert.Equal("also", Choose(PopupPlacement.Pre));
        // A new day frees the daily cap of 1, so "once" is back.
        _clock.Now = _clock.Now.AddDays(1);
        Assert.Equal("once", Choose(PopupPlacement.Pre));
        _offers.MarkCrossPromoAsSeen("once");
        // Another day does not help now: "once" has been seen twice and its session cap of 2 does
        // not start anew with the date.
        _clock.Now = _clock.Now.AddDays(1);
        Assert.Equal("also", Choose(PopupPlacement.Pre));
        _network.Available = false;
        Assert.Null(Choose(PopupPlacement.Pre));

        string? Choose(PopupPlacement placement) => _offers.GetCrossPromotionToShow(placement)?.Id;
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(-1, 3)]
    public void Who_follows_an_offer_is_paid_up_to_its_cap(int cap, int paid)
    {
        var entry = Offer($$"""{ "id": "a", "timeSlot": "winter", "reward": { "type": "Currency", "id": "Coins", "value": 50 }, "maxRewardClaims": {{cap}} }""");
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 0);
        // Three tries, of which the cap decides how many pay: 2 gives 100 coins, 0 gives none and
        // -1 pays all three.
        for (var i = 0; i < 3; i++) _offers.GiveRewardIfApplicable(entry);
        Assert.Equal(paid * 50, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));

        // Day 5 still lies within the slot, so the claims must be kept and a used-up offer stays
        // refused.
        Household.Profile.RewardedPopups.CleanExistingPromos(_clock.Now.AddDays(5));
        Assert.Equal(cap > 0, !_offers.GiveRewardIfApplicable(entry) && cap != 0);
        // By day 7 the slot is over and its claims are forgotten, so a capped offer pays again. A
        // cap of 0 still pays nothing.
        Household.Profile.RewardedPopups.CleanExistingPromos(_clock.Now.AddDays(7));
        Assert.Equal(cap != 0, _offers.GiveRewardIfApplicable(entry));
    }

    [Theory]
    [InlineData("intro", "videos/intro.film")]
    [InlineData("../secret", "")]
    [InlineData("/etc/passwd", "")]
    [InlineData("a\\b", "")]
    public void Films_that_ship_with_the_game_lie_in_one_folder(string name, string path)
    {
        // Serialized rather than written into a text, because a name with a backslash has to be
        // escaped to be valid JSON.
        var entry = Offer(JsonApi.Serialize(new Dictionary<string, string> { ["id"] = "a", ["internalVideoURL"] = name })!);
        var url = ((MAVRO.Ads.CrossPromotion.Render.VideoDataUrl)_offers.GetStateInfo(entry).VideoData!).Url;
        // A refused name gives an empty address, which GetRelativePath would not accept.
        // Separators are made equal so that the test also holds on Windows.
        Assert.Equal(path, url.Length == 0 ? "" : Path.GetRelativePath(GameContent.Folder, url).Replace('\\', '/'));
    }

    [Fact]
    public void A_picture_is_seen_and_followed()
    {
        var page = Open("""{ "id": "a", "creativeId": "kites", "timeSlot": "winter", "viewConfig": "ui_cross_promo_image_popup_view", "addressableImageKey": "pictures/scenes/kites", "linkData": { "android": "https://shop.example/app?id=5", "schemaId": "kites" } }""");
        // The impression is reported only once the picture is up, some frames after the page
        // exists, and it has to come before the click.
        Wait(() => _reports.Count > 0);
        _screens.Run(40);
        page.SceneObject.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "ActionButton")!.FakeClick();
        Assert.Equal(["xp_impression", "xp_click"], _reports);
        Assert.StartsWith("https://shop.example/app?id=5&_p=", Assert.Single(_opened));
        // The entry's id and its time slot, joined, travel along in the link.
        Assert.Contains("a_winter", _opened[0]);
        Wait(() => !page.IsAlive());
    }

    [Fact]
    public void The_game_is_quiet_while_a_film_plays()
    {
        var (before, mixer) = (VideoPlayer.Client, GameContent.Library.Get<AudioMixer>("audio/mixer"));
        // The player's client is static; this one serves a small film from memory and is exchanged
        // for the old one in the finally block.
        VideoPlayer.Client = new(new Projector());
        GameContent.Library.Get<AudioManager>("audio/game_audio").Copy();
        try
        {
            AssetManager.Instance.KnownHosts.Add("films.example");
            var page = Open("""{ "id": "a", "timeSlot": "winter", "viewConfig": "ui_cross_promo_video_popup_view", "externalVideoURL": "https://films.example/a", "videoPreviewImageURL": "https://films.example/a.png", "autoPlay": true }""");
            // Playback starts by itself through autoPlay, and the muted music is the sign that it
            // has begun.
            Wait(IsSilent);
            Assert.Equal(["xp_impression"], _reports);
            // Inactive objects must be included in the search, since the preview is expected to be
            // hidden by now.
            var preview = page.SceneObject.GetBelow<TextureLoader>(inactive: true)!;
            Assert.Equal((true, false), (preview.HasRequest, preview.SceneObject.ActiveInHierarchy)); // it would cover the film
            Wait(() => !IsSilent()); // it ends
            page.SceneObject.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == "CloseButton")!.FakeClick();
            Wait(() => !page.IsAlive());
        }
        finally { VideoPlayer.Client = before; }

        // A mixer that does not know the parameter counts as not silent.
        bool IsSilent() => mixer.TryGet(MixerController.MusicVolumeParameter, out var volume) && volume <= MixerController.MuteVolume;
    }

    /// <summary>
    /// Replaces the whole list of offers instead of adding to it, so nothing from an earlier call
    /// is left. Several entries may be given, separated by commas, but only the first is returned.
    /// </summary>
    private static CrossPromotionPopupEntry Offer(string entries)
    {
        var popups = GameDataManager.Instance.Popups!;
        popups.CrossPromotionPopups = JsonApi.Deserialize<PopupData>($$"""{ "crossPromotionPopups": [{{entries}}] }""")!.CrossPromotionPopups;
        return popups.CrossPromotionPopups[0];
    }

    private CrossPromoSlice Open(string entry)
    {
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        // The root has to be copied before this, as the navigation is reached through
        // UIManager.Instance.
        UIManager.Instance!.NavigationManager.QueueNavigation("ui_empty_view", null); // a way back
        _screens.Run(20);
        _offers.ShowCrossPromotionEntry(Offer(entry));
        Wait(() => Find() != null);
        return Find()!;

        CrossPromoSlice? Find() => _screens.Stage.Root.GetBelow<CrossPromoSlice>();
    }

    private void Wait(Func<bool> condition) => _screens.Until(condition);

    private void Note(AnalyticsDataEvent told)
    {
        // Other analytics events are passed over, so the tests can compare the exact list of
        // reports.
        if (told is CrossPromotionDataEvent) _reports.Add(told.Name);
    }

    private sealed class Projector : HttpMessageHandler
    {
        /// <summary>
        /// Whatever the address, the answer is the same film. A new response is made per request,
        /// because its content may be read and disposed by the receiver.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent(VideoTests.FilmFile()) });
    }
}
