using System.Security.Cryptography;

namespace MAVRO.Backend.Ostrel;

/// <summary>Trusts nothing from outside that it has not hashed or read.</summary>
public static class Validated
{
    /// <summary>The SHA-1 of all that follows, as 40 lower-case hexadecimal digits.</summary>
    public static async Task<string> CalculateSHA1(Stream stream, CancellationToken cancellation = default) =>
        Convert.ToHexStringLower(await SHA1.HashDataAsync(stream, cancellation).ConfigureAwait(false));

    /// <summary>Gives the stream back at its start, if its hash is the one expected; else closes it and throws.</summary>
    public static async Task<Stream> Check(Stream stream, string hash, Func<string, Exception> complain, CancellationToken cancellation)
    {
        try
        {
            var actual = await CalculateSHA1(stream, cancellation).ConfigureAwait(false);
            if (actual != hash) throw complain(actual);
            stream.Position = 0;
            return stream;
        }
        catch
        {
            await stream.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    /// <summary>Reads a record that says it is valid, and closes the stream whatever happens.</summary>
    public static async Task<T> DeserializeAndDispose<T>(Stream stream, CancellationToken cancellation) where T : class, IValidatable
    {
        await using (stream.ConfigureAwait(false)) return await Read<T>(stream, cancellation).ConfigureAwait(false);
    }

    /// <summary>The same, but a sound stream is given back at its start.</summary>
    public static async Task<(T Value, Stream Stream)> DeserializeAndRewind<T>(Stream stream, CancellationToken cancellation) where T : class, IValidatable
    {
        try
        {
            var value = await Read<T>(stream, cancellation).ConfigureAwait(false);
            stream.Position = 0;
            return (value, stream);
        }
        catch
        {
            await stream.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    private static async Task<T> Read<T>(Stream stream, CancellationToken cancellation) where T : class, IValidatable
    {
        var value = await OstrelJson.Deserialize<T>(stream, cancellation).ConfigureAwait(false);
        return value is { IsValid: true } ? value : throw new ValidationException($"{typeof(T).FullName} was invalid");
    }
}
