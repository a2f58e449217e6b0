/*
 * Passes the player's consent on to two advert networks, through one hook that runs before the
 * provider starts and one that runs after it.
 */
using MAVRO.Base.Ads.Providers;
using MAVRO.Platform;

namespace MAVRO.Base.Ads.Mediation;

public sealed class FacebookAdapterOnPreInit : IAdapterOnPreInit
{
    public void OnPreInit(AdUserData user) => Stage.Current.Part<PlatformServices>().AdNetworks.EnableLDU(!user.ConsentGiven);
}

public sealed class AdColonyAdapterOnPostInit : IAdapterOnPostInit
{
    public const int MinAdultAge = 16;

    public void OnPostInit(AdUserData user) => Stage.Current.Part<PlatformServices>().AdNetworks.SetAdColonyConsent(user.ConsentGiven, user.Age < MinAdultAge);
}
