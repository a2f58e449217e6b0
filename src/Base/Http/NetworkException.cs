namespace MAVRO.Base.Http;

/// <summary>No answer came. The two kinds below say more where more is known.</summary>
public class NetworkException(string message, Exception? inner = null) : Exception(message, inner);

/// <summary>The way to the server is closed: no name could be resolved, or nobody took the connection.</summary>
public sealed class OfflineException(string message, Exception? inner = null) : NetworkException(message, inner);

/// <summary>The answer took too long, or the caller gave up waiting.</summary>
public sealed class TimeoutException(string message, Exception? inner = null) : NetworkException(message, inner);
