using System.Net;
using System.Text.Json.Nodes;
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.App.Launch;
using MAVRO.Backend.Services;
using MAVRO.Base.Ads;
using MAVRO.Base.Files;
using MAVRO.Game.Tests.Base.Http;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.Accounts;

public sealed class ConsentTests : IIdentityTokens, IDisposable
{
    private readonly Household _house = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-consent-").FullName, _before = AppFolders.Persistent;

    public ConsentTests() => AppFolders.Persistent = _folder;

    public void Dispose()
    {
        AppServices.Instance.Identity = null;
        AppFolders.Persistent = _before;
        Directory.Delete(_folder, recursive: true);
        _house.Dispose();
    }

    Task<AuthIdentityToken> IIdentityTokens.ProvideIdentityToken(CancellationToken cancellation) => Task.FromResult(new AuthIdentityToken("token", DateTime.MaxValue));
    Task IIdentityTokens.RefreshIdentityAfterExpiration() => Task.CompletedTask;

    [Theory]
    [InlineData(0, 0, ConsentStatus.Default, true, false)]
    [InlineData(12, 0, ConsentStatus.Default, false, false)] // too young to be asked
    [InlineData(13, 4, ConsentStatus.Default, false, true)] // has grown up since
    [InlineData(30, 0, ConsentStatus.NotAsked, false, true)]
    [InlineData(30, 0, ConsentStatus.Refused, false, false)]
    public void Players_are_asked_what_is_not_known_yet(int age, int yearsAgo, ConsentStatus consent, bool asksAge, bool asksConsent)
    {
        var model = Household.Profile.DataConsent;
        (model.Age, model.RegistrationDate, model.Consent) = (age, DateTime.Today.AddYears(-yearsAgo).AddDays(-1), consent);
        Assert.Equal((asksAge, asksConsent), (AppDataConsentStatus.AgeGateRequired, AppDataConsentStatus.DataConsentRequired));
    }

    [Fact]
    public void A_no_ends_the_permission_to_track()
    {
        var model = Household.Profile.DataConsent;
        model.ATTAuthorizationStatus = ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusAuthorized;
        AppManagers.DataProtection.SetConsent(ConsentStatus.Refused);
        Assert.Equal((ConsentStatus.Refused, ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationStatusDenied), (model.Consent, model.ATTAuthorizationStatus));
    }

    /// <summary>The game may end while it waits for the answer. Then the next start has to know that there was a question.</summary>
    [Theory]
    [InlineData("""{"job":{"kind":1,"state":1}}""", true)]
    [InlineData("", false)]
    public async Task A_wish_to_be_forgotten_is_written_down_before_it_is_told(string answer, bool isTaken)
    {
        var (consent, noted) = (Household.Profile.DataConsent, false);
        AppServices.Instance.Identity = this;
        AppServices.Instance.Initialize(new HttpClient(new Answers((_, _) =>
        {
            noted = consent is { Dirty: false } && consent.HasJobStatus(DataProtectionJobStatus.AskForDeletion);
            return Task.FromResult(new HttpResponseMessage(isTaken ? HttpStatusCode.OK : HttpStatusCode.BadGateway) { Content = new StringContent(answer) });
        })));
        AppServices.Instance.SetupEndpoint("https://meta.test");
        var request = new DataProtectionManager().RequestDeletion();
        for (; !request.IsCompleted; await Task.Delay(1)) AppManagers.Profiles.Update();
        Assert.Equal((true, isTaken, isTaken), (noted, await request != null, consent.HasJobStatus(DataProtectionJobStatus.AskForDeletion)));
    }

    [Fact]
    public void Who_is_forgotten_elsewhere_is_forgotten_here_however_the_game_ends()
    {
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{}");
        AppManagers.DataProtection.RequestFinishDeletionAction();
        new PlayersFolder(_folder).Dispose();
        Assert.Equal("lock", Path.GetFileName(Assert.Single(Directory.GetFileSystemEntries(_folder))));
    }

    [Fact]
    public void The_copy_of_all_data_can_be_read_without_the_game()
    {
        File.WriteAllText(Path.Combine(_folder, "reports.jsonl"), """
            {"what":"event"}
            {"what":
            """);
        File.WriteAllText(Path.Combine(_folder, "window.json"), "540 960 0 0");
        var copy = JsonNode.Parse(File.ReadAllText(DataCopy.Write()))!;
        Assert.Equal("540 960 0 0", (string?)copy["window"]);
        Assert.Equal(Household.Profile.Models.Count, copy["progress"]!.AsObject().Count);
        Assert.Equal(("event", "{\"what\":"), ((string?)copy["reports"]![0]!["what"], (string?)copy["reports"]![1]));
    }
}
