namespace MAVRO.Economy.Wallet;

/// <summary>What comes from outside may come again: a purchase that was not confirmed in time, a gift whose answer was lost.</summary>
public sealed partial class WalletModel
{
    private const int MostRemembered = 200;

    /// <summary>Whether this is the first time. Ask in the same frame in which it is given.</summary>
    /// <param name="grant">Tells it from all others, like the number of an order.</param>
    public bool TryReceive(string grant)
    {
        if (ReceivedGrants.Contains(grant)) return false;
        if (ReceivedGrants.Count >= MostRemembered) ReceivedGrants.RemoveAt(0);
        ReceivedGrants.Add(grant);
        NotifyChanges();
        return true;
    }
}
