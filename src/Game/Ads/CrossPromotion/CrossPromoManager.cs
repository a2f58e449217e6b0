using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;
using MAVRO.Base.Work;
using MAVRO.Engine.Device;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>Knows when offers of other games are seen and followed, and when such an offer has led here.</summary>
public sealed class CrossPromoManager : Singleton<CrossPromoManager>
{
    private Log _logger = Log.Null;
    private IHttpRequester? _httpRequester;

    public ListenerList<Action<Impression>> OnXPImpression { get; } = new();
    public ListenerList<Action<Impression>> OnXPClick { get; } = new();

    /// <summary>An offer that another game showed has brought the player here.</summary>
    public ListenerList<Action<Impression>> OnXPComplete { get; } = new();
    public ListenerList<Action> OnXPromoOpen { get; } = new();
    public ListenerList<Action> OnXPromoClosed { get; } = new();

    /// <summary>Brings whether its film plays now.</summary>
    public ListenerList<Action<bool>> OnXPromoPlaying { get; } = new();

    public void Init(Log logger, IHttpRequester httpRequester)
    {
        (_logger, _httpRequester) = (logger, httpRequester);
        var links = Stage.Current.Part<WebLinks>();
        CheckDeepLinkUrl(links.Launch);
        links.Activated += CheckDeepLinkUrl;
    }

    public void CheckDeepLinkUrl(string? url)
    {
        if (Utils.TryGetXPDataFromDeepLinkUrl(url) is { } data) OnXPComplete.Raise(new(data));
    }

    public void OnCrossPromoImpression(Impression impression, string attributionUrl)
    {
        PostViewAttribution(attributionUrl).LetGo();
        OnXPromoOpen.Raise();
        OnXPImpression.Raise(impression);
    }

    public void OnCrossPromoClick(Impression impression) => OnXPClick.Raise(impression);
    public void OnCrossPromoClosed() => OnXPromoClosed.Raise();
    public void OnXPRendererPlaying(bool isPlaying) => OnXPromoPlaying.Raise(isPlaying);

    /// <summary>So that the other game learns where its player comes from.</summary>
    public string EmbedImpressionInUrl(string url, Impression? impression) => Utils.EmbedDeeplinkData(url, new(impression));

    protected override void Initialize() { }

    /// <summary>Nobody waits for the answer.</summary>
    private async Task PostViewAttribution(string url)
    {
        if (_httpRequester == null || WebLinks.MakeSafe(url) is not { } address) return;
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            (await _httpRequester.Request(request, CancellationToken.None)).Dispose();
        }
        catch (Exception e)
        {
            _logger.Error($"Exception {e.Message}, {e.StackTrace} when posting View attribution in cross promo manager");
        }
    }
}
