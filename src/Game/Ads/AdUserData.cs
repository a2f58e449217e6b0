namespace MAVRO.Ads;

/// <summary>What those who choose the adverts may know of the player.</summary>
public sealed record AdUserData(int Age, bool HasExplicitConsent)
{
    private const int OldestChild = 15;

    /// <summary>Whoever runs the service treats all players as children.</summary>
    public bool ForceCOPPAOnlyConfiguration { get; init; }

    public bool MayBeIdentified => Age > OldestChild && HasExplicitConsent && !ForceCOPPAOnlyConfiguration;
}
