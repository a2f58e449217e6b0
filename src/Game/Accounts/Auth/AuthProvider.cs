/*
 * Holds a provider's id as a value that converts to and from a plain string, in code and in JSON
 * alike, with both ways in passing through the one constructor that settles its form.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MAVRO.Accounts.Auth;

/// <summary>Somebody who can vouch for a player. Wherever one is asked for, its id will do.</summary>
[JsonConverter(typeof(Converter))]
public readonly record struct AuthProvider
{
    public static readonly AuthProvider Facebook = new("facebook"), Gamecenter = new("gamecenter"), Play = new("play"), Apple = new("apple"), Amazon = new("amazon"), GoogleSignIn = new("google");

    /// <summary>
    /// "Facebook" and "facebook" become equal here, and null becomes "invalid" instead of failing.
    /// </summary>
    public AuthProvider(string? id) => ID = id?.ToLowerInvariant() ?? "invalid";

    public string ID { get; }

    public static implicit operator AuthProvider(string? id) => new(id);
    public static implicit operator string(AuthProvider provider) => provider.ID;

    public override string ToString() => $"Provider({ID})";

    private sealed class Converter : JsonConverter<AuthProvider>
    {
        /// <summary>
        /// A JSON null reaches Read too, where it ends up as "invalid".
        /// </summary>
        public override bool HandleNull => true;
        public override AuthProvider Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => new(reader.GetString());
        public override void Write(Utf8JsonWriter writer, AuthProvider value, JsonSerializerOptions options) => writer.WriteStringValue(value.ID);
    }
}
