using MAVRO.Accounts.Auth;
using MAVRO.Accounts.SignIn;
using MAVRO.App;
using MAVRO.Backend.Services;
using MAVRO.Base.Http;
using MAVRO.Economy.Wallet;

namespace MAVRO.Pilot;

/// <summary>Orders for progress that is kept elsewhere too: the player's other devices, and a slow way to them.</summary>
public sealed partial class PilotedGame
{
    private bool DoDevices(string[] order)
    {
        switch (order[0])
        {
            case "link": // signs in
                var linking = SocialProviderConnectionHelper.ConnectToSocialProvider(AuthProvider.Facebook);
                Until(() => CloseCards() && linking.IsCompleted);
                Console.WriteLine($"link {linking.Result}");
                break;
            case "elsewhere": // another device has sent so many coins meanwhile: elsewhere 5000
                var profiles = AppManagers.Profiles;
                var other = profiles.GenerateRemoteProfile(2, profiles.GenerateRemoteData(profiles.Current))!;
                other.Wallet.SetCurrency(CurrencyType.Coins, Whole(order[1]));
                other.CloudSync.LastSync = "elsewhere";
                var sending = new ProfileService().StoreProfile(new() { Profile = profiles.GenerateRemoteData(other), Version = 2 });
                Until(() => sending.IsCompleted);
                break;
            case "late": // addresses with this text answer so many seconds later: late v1.0/profile 5
                if (order[1].Split(' ') is not [var part, var seconds]) throw new ArgumentException("late TEXT SECONDS");
                HttpProxySupport.Innermost = new LateAnswers(HttpProxySupport.Innermost, part, Number(seconds));
                break;
            default: return false;
        }
        return true;
    }
}
