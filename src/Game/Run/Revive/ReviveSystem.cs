using MAVRO.Run.Milestones;

namespace MAVRO.Run.Revive;

/// <summary>Another chance after a crash: its price, what comes with it, and room to run.</summary>
public interface ReviveSystem
{
    /// <summary>What it costs in keys now. Ask once for each crash.</summary>
    /// <param name="runTime">Seconds played in this run.</param>
    int GetReviveCost(float runTime);
    int ReviveCost { get; }
    bool HasMilestoneHint { get; }

    /// <summary>What the player could still reach.</summary>
    MilestoneProvider? CurrentMilestoneProvider { get; }

    /// <summary>At least once in this run.</summary>
    bool HasRevived { get; }

    /// <summary>True once after each revive for keys.</summary>
    bool DidJustKeyRevive { get; }

    /// <summary>Makes ready for a new run.</summary>
    void Reset();
    void OnRevivedWithCurrency();
    void OnRevivedWithAd();

    /// <summary>Takes away what stands ahead of the character and would hit it at once.</summary>
    void ClearArea();

    /// <inheritdoc cref="ClearArea()"/>
    void ClearArea(Vector3 position);

    /// <summary>Hands out what the advert promised.</summary>
    void ActivateReviveBonus();
    void SelectReviveHint();
    BaseActiveReviveBonus? ActiveBonus { get; }

    /// <summary>Draws what is offered with this crash.</summary>
    BaseActiveReviveBonus CreateActiveBonus();
}
