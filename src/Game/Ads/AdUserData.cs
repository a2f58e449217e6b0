namespace MAVRO.Ads;

/// <summary>What those who choose the adverts may know of the player.</summary>
public sealed record AdUserData(int Age, bool HasExplicitConsent)
{
    private const int OldestChild = 15;

    public bool MayBeIdentified => Age > OldestChild && HasExplicitConsent;
}
