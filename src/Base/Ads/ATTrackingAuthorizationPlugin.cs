namespace MAVRO.Base.Ads;

/// <summary>What the player told the system about being tracked. Files keep the numbers.</summary>
public enum ATTrackingManagerAuthorizationStatus
{
    ATTrackingManagerAuthorizationStatusNotDetermined,
    ATTrackingManagerAuthorizationStatusRestricted,
    ATTrackingManagerAuthorizationStatusDenied,
    ATTrackingManagerAuthorizationStatusAuthorized,
    ATTrackingManagerAuthorizationNotSupported = 99999,
}

/// <summary>Asks the system whether the player may be tracked. No desktop has such a question.</summary>
public static class ATTrackingAuthorizationPlugin
{
    public static Task<ATTrackingManagerAuthorizationStatus> RequestAuthorization(bool force, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        return Task.FromResult(ATTrackingManagerAuthorizationStatus.ATTrackingManagerAuthorizationNotSupported);
    }
}
