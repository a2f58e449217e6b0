using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.UI.Feedback;

namespace MAVRO.Ads.Interstitials;

/// <summary>A film as one step of what happens after a run, for those players who get one there.</summary>
public sealed class InterstitialUIFeedback(InterstitialsControl control) : UIEnqueueFeedback
{
    public override void Execute()
    {
        var mayShow = GameDataManager.Instance.General?.EndRunGroup == GeneralData.EndRunGroupPreInterstitial;
        var isOnItsWay = mayShow && control.AttemptShowInterstitial();
        if (isOnItsWay) AdManager.Instance.OnAnyAdClosed.Add(Terminate);
        else Terminate();
    }

    public override void Dismiss() => AdManager.Instance.OnAnyAdClosed.Remove(Terminate);
}
