namespace MAVRO.Platform.Reporting;

/// <summary>Values that can be changed while the program is in the players' hands.</summary>
public interface IRemoteSettings
{
    void SetDefaults(IReadOnlyDictionary<string, string> values);

    /// <summary>Gets the present values. False: the ones before stay.</summary>
    Task<bool> FetchAsync();

    /// <summary>Empty if nobody has set it.</summary>
    string Get(string key);
}

/// <summary>Knows the defaults only.</summary>
public sealed class LocalSettings : IRemoteSettings
{
    private IReadOnlyDictionary<string, string> _values = new Dictionary<string, string>();

    public void SetDefaults(IReadOnlyDictionary<string, string> values) => _values = values;
    public Task<bool> FetchAsync() => Task.FromResult(true);
    public string Get(string key) => _values.GetValueOrDefault(key, "");
}
