namespace MAVRO.Accounts.Auth;

/// <summary>Why somebody could not be signed in. The kinds below say more.</summary>
public class AuthException(string message, Exception? inner = null) : Exception(message, inner);

/// <summary>Nobody is signed in, and nobody was before.</summary>
public sealed class IdentityNotAvailableException(string message) : AuthException(message);

public sealed class IdentityAlreadyLoadedException(string message) : AuthException(message);

/// <summary>A text that should hold an identity, or an answer of the backend, holds none.</summary>
public sealed class ParseException(Exception inner) : AuthException(inner.Message, inner);

/// <summary>The backend answered, but not with what was asked for.</summary>
public sealed class InvalidResponseException(string message) : AuthException(message);

/// <summary>The backend doesn't know the player (any more).</summary>
public sealed class InvalidUserException(string message) : AuthException(message);

public class InvalidTokenException(string message) : AuthException(message);
public sealed class InvalidIdentityTokenException(string message) : InvalidTokenException(message);
public sealed class InvalidRefreshTokenException(string message) : InvalidTokenException(message);

/// <summary>Something is wrong between the player and an account elsewhere.</summary>
public class ProviderException(AuthProvider provider, string message) : AuthException(message)
{
    public AuthProvider Provider { get; } = provider;
}

public sealed class ProviderCredentialsException(AuthProvider provider, string message) : ProviderException(provider, message);

/// <summary>The player has linked another account of this kind.</summary>
public sealed class ProviderAlreadyLinkedException(AuthProvider provider, string message) : ProviderException(provider, message);
public sealed class ProviderNotLinkedException(AuthProvider provider, string message) : ProviderException(provider, message);

/// <summary>Another player has linked this account.</summary>
public sealed class ProviderConflictException(AuthProvider provider, string message) : ProviderException(provider, message);
