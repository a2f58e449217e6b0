using MAVRO.Base.Json;

namespace MAVRO.Profile.Storage;

/// <summary>Turns parts of the profile into texts and back, encrypted or plain.</summary>
public sealed class ProfileSerializer(ProfileEncryption? encryption = null)
{
    /// <summary>The profile holds copies of game data: two challenges may have the same hint.</summary>
    private static JsonContext Context => new() { IgnoreKeys = true };

    /// <summary>The plain text, to take on the thread that changes the object.</summary>
    public static string SerializeAsString(object value) => JsonApi.Serialize(value, value.GetType(), Context) ?? throw new JsonSerializationException($"{value.GetType().Name} has no form in JSON.");

    /// <summary>The text as it is stored. For any thread.</summary>
    public string Protect(string plain) => encryption?.Encrypt(plain) ?? plain;

    /// <summary>None for a text that can't be read.</summary>
    public T? Deserialize<T>(string text) => JsonApi.Deserialize<T>(encryption?.Decrypt(text) ?? text, Context);
}
