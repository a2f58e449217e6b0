namespace MAVRO.Base.Ads;

/// <summary>Hears how an advert ended: one of the two, in a later frame than the call that played it.</summary>
public interface IRewardedAdListener
{
    /// <param name="status"><see cref="RewardedAdStatus.Success"/>: seen to its end. <see cref="RewardedAdStatus.Failure"/>: closed before.</param>
    /// <param name="placement">What the service says it earned: none unless it was seen to its end.</param>
    void OnRewardedAdClosed(RewardedAdStatus status, Placement? placement);

    /// <summary>It could not be shown.</summary>
    void OnRewardedAdWatchFailure();

    /// <summary>It was seen to its end, and is still on the screen. Whoever writes that down pays also after a crash.</summary>
    void OnRewardedAdEarned() { }
}
