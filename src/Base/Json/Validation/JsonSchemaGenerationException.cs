/*
 * Thrown when a rule or keyword doesn't fit the schema being built.
 */
namespace MAVRO.Base.Json.Validation;

public sealed class JsonSchemaGenerationException(string message = "Failed to generate JSON Schema.", Exception? inner = null) : Exception(message, inner);
