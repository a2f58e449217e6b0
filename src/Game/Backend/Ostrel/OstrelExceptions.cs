namespace MAVRO.Backend.Ostrel;

/// <summary>The game-data service refuses, or cannot.</summary>
public class OstrelException(string message, Exception? inner = null) : Exception(message, inner);

/// <summary>What is needed cannot be used.</summary>
public class UnavailableException(string message, Exception? inner = null) : OstrelException(message, inner);

/// <summary>It is not there.</summary>
public sealed class NotfoundException(string message, Exception? inner = null) : UnavailableException(message, inner);

/// <summary>It is there, but not what it should be.</summary>
public sealed class ValidationException(string message) : UnavailableException(message);

/// <summary>A text that nobody can read.</summary>
public sealed class ParsingException(Exception inner) : OstrelException(inner.Message, inner);
