/*
 * Switches a waiting indicator by the presenter's events, and back on when the offer closes.
 */
namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows that an offer is still on its way.</summary>
public sealed class LoadingHelper : Component
{
    [Authored] private CrossPromoPresenter _presenter;
    [Authored] private SceneObject _indicator;

    protected override void OnCreated()
    {
        _presenter.OnXPromoLoaded += HideWhenLoaded;
        _presenter.OnXPromoPlaying += HideWhenPlaying;
        _presenter.OnXPromoClosed += Show;
    }

    /// <summary>
    /// Can turn the indicator off but not on. A picture (false) hides it; a film (true) leaves it
    /// until it plays.
    /// </summary>
    private void HideWhenLoaded(bool canPlay) => _indicator.Active &= canPlay;
    private void HideWhenPlaying(bool isPlaying) => _indicator.Active &= !isPlaying;
    private void Show() => _indicator.Active = true;
}
