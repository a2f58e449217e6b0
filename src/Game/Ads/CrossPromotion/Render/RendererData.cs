/*
 * Base for content that fills a player of type T and then reports success or an error through the
 * callbacks given to PreparePlayer.
 */
namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Where the content of an offer comes from.</summary>
public abstract class RendererData<T>
{
    private Action? _onSuccess;
    private Action<string>? _onError;

    public void PreparePlayer(T player, Action onSuccess, Action<string> onError)
    {
        (_onSuccess, _onError) = (onSuccess, onError);
        // The callbacks are stored before this, since it may report at once.
        PrepareInternal(player);
    }

    public virtual void Destroy() { }

    protected abstract void PrepareInternal(T player);

    protected void OnPlayerPrepared() => _onSuccess?.Invoke();
    protected void OnPrepareError(string error) => _onError?.Invoke(error);
}
