using MAVRO.Accounts.Auth;

namespace MAVRO.Accounts.SignIn;

/// <summary>How screens name the accounts elsewhere.</summary>
public enum SocialProviderID { None, Facebook, PlayGames, GameCenter, SignInWithApple, Amazon }

public static class AuthProviderExtensions
{
    /// <summary>In the order of <see cref="SocialProviderID"/>. Nobody stands for none.</summary>
    private static readonly AuthProvider[] _providers = [new(null), AuthProvider.Facebook, AuthProvider.Play, AuthProvider.Gamecenter, AuthProvider.Apple, AuthProvider.Amazon];

    public static AuthProvider ToAuthProvider(this SocialProviderID id) => _providers[(uint)id < _providers.Length ? (int)id : 0];
    public static SocialProviderID ToLegacySocialProviderId(this AuthProvider provider) => (SocialProviderID)Math.Max(0, Array.IndexOf(_providers, provider));
}
