namespace MAVRO.Base.Json;

/// <summary>Two objects share a key, or a key names no object.</summary>
public sealed class JsonReferenceException(string message) : Exception(message);

public sealed class JsonReflectionException(string message = "An error occurred in JSON reflection.") : Exception(message);

/// <summary>A value that has no form in JSON, or objects nested too deep.</summary>
public sealed class JsonSerializationException(string message = "Failed to serialize to JSON.") : Exception(message);

/// <summary>A text is longer than its member allows.</summary>
public sealed class SizeLimitException(string message) : Exception(message);
