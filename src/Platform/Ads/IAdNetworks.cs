namespace MAVRO.Platform.Ads;

/// <summary>Networks of adverts that want to hear of the player's consent themselves.</summary>
public interface IAdNetworks
{
    void SetAdColonyConsent(bool isConsentGiven, bool isUnderAge);

    /// <summary>Whether Facebook may use only little of what it hears.</summary>
    void EnableLDU(bool isLimited);
}

/// <summary>No such network is part of this program.</summary>
public sealed class NoAdNetworks : IAdNetworks
{
    public void SetAdColonyConsent(bool isConsentGiven, bool isUnderAge) { }
    public void EnableLDU(bool isLimited) { }
}
