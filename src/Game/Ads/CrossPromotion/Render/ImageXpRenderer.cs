/*
 * Shows a picture through the ImageLoader beside it. Readiness comes from the loader's Loaded
 * event, not from OnRendererPrepared, and a failed load is passed on as an error.
 */
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;

namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows an offer's picture.</summary>
public sealed class ImageXpRenderer : XpRenderer<ImageLoader>
{
    /// <summary>
    /// Listeners get this with the loaded event; LoadingHelper hides its indicator at once on
    /// false.
    /// </summary>
    public override bool SupportsPlaying() => false;
    public override void Play() { }
    public override void Pause() { }
    public override void SetRendererMuted(bool muted) { }

    public override void Reset()
    {
        base.Reset();
        Player.Clear();
    }

    protected override void OnCreated()
    {
        Player.Loaded += Show;
        Player.Failed += OnMissing;
    }

    /// <summary>The loader tells when it is there.</summary>
    protected override void OnRendererPrepared() { }

    /// <summary>
    /// The cast comes before the division: 300 by 200 gives 1.5, where whole numbers would give 1.
    /// </summary>
    private void Show(Sprite picture) => OnReadyForPlay((float)picture.Width / picture.Height);
    private void OnMissing() => OnErrorReceived("The picture could not be loaded.");
}
