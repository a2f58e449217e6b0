/*
 * Ties a renderer to the player component beside it and to the data it shows now. Initialize lets
 * the data fill the player; the derived class then calls OnReadyForPlay when there is something to
 * see.
 */
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <typeparam name="T">The component beside it that does the showing.</typeparam>
public abstract class XpRenderer<T> : XPRendererBase where T : Component
{
    [Authored] private AspectRatio? _aspectRatioFitter;
    [Authored] private bool _autoPlay = true;
    private RendererData<T>? _data;
    private T? _player;

    public T Player => _player ??= SceneObject.Get<T>() ?? throw new InvalidOperationException($"{SceneObject} has no {typeof(T).Name} to show offers with.");

    public void Initialize(RendererData<T> data)
    {
        // The renderer ends the life of its data: here, in Reset and when destroyed.
        _data?.Destroy();
        _data = data;
        data.PreparePlayer(Player, OnRendererPrepared, OnErrorReceived);
    }

    public override void Reset()
    {
        _data?.Destroy();
        _data = null;
    }

    /// <summary>The player knows what to show.</summary>
    protected abstract void OnRendererPrepared();

    protected override void OnDestroyed() => Reset();

    protected void OnReadyForPlay(float aspectRatio)
    {
        if (_aspectRatioFitter != null) _aspectRatioFitter.Ratio = aspectRatio;
        // Starts before listeners hear that the offer is loaded.
        if (_autoPlay) Play();
        OnRendererLoaded();
    }
}
