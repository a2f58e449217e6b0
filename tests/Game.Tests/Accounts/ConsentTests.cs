using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.Base.Ads;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.Accounts;

public sealed class ConsentTests : IDisposable
{
    private readonly Household _house = new();

    public void Dispose() => _house.Dispose();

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
}
