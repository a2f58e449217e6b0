namespace MAVRO.Accounts.SignIn;

/// <summary>The way to the provider is closed.</summary>
public sealed class NetworkErrorException(string message) : Exception(message);

public sealed class FacebookAuthException(string message) : Exception(message);
public sealed class GooglePlayAuthException(string message) : Exception(message);
