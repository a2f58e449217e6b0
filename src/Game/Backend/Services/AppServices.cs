using MAVRO.Base.Logging;

namespace MAVRO.Backend.Services;

/// <summary>Knows every service of the backend and tells each where the backend is. Services may be made before or after that is known.</summary>
public sealed class AppServices
{
    public static readonly AppServices Instance = new();

    private readonly Lock _gate = new();
    private readonly List<AppServiceBase> _services = [];
    private readonly Log _logger = new(LogChannels.Engine("AppServices", LogLevel.Error));
    private HttpClient? _httpClient;
    private string? _endpoint;

    /// <summary>Whoever signs the player in. Until then every call answers 503.</summary>
    public IIdentityTokens? Identity { get; set; }

    public IReadOnlyList<AppServiceBase> Services
    {
        get
        {
            lock (_gate) return [.. _services];
        }
    }

    public void Register(AppServiceBase service)
    {
        lock (_gate)
        {
            if (_services.Contains(service)) return;
            _services.Add(service);
            if (_httpClient != null) service.Setup(_logger, _httpClient);
            if (!string.IsNullOrEmpty(_endpoint)) service.Setup(_endpoint);
        }
    }

    public void Initialize(HttpClient httpClient)
    {
        lock (_gate)
        {
            _httpClient = httpClient;
            foreach (var service in _services) service.Setup(_logger, httpClient);
        }
    }

    /// <param name="endpoint">None where the game data names no backend.</param>
    public void SetupEndpoint(string? endpoint)
    {
        lock (_gate)
        {
            _endpoint = endpoint;
            foreach (var service in _services) service.Setup(endpoint);
        }
    }
}
