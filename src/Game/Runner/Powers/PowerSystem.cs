namespace MAVRO.Runner.Powers;

/// <summary>The powers of the run.</summary>
public interface PowerSystem
{
    ListenerList<Action<Power>> OnPowerActivated { get; }

    /// <summary>Replaces an older power of the same id. One that waits for a double tap isn't started.</summary>
    void AddPower(PowerConfig config, Action<Power>? onAdded = null);

    /// <summary>What runs already starts anew.</summary>
    void ActivateOrAddPower(PowerConfig config, Action<Power>? onAdded = null);
    bool IsRegularBoardActive { get; }
    bool IsFlightPowerActive { get; }

    /// <summary>There is one, running or not.</summary>
    bool IsJetpackPowerActive { get; }

    /// <summary>A board is ready, and no other is in its way.</summary>
    bool CanActivateDoubleTap { get; }

    /// <summary>Nothing that waits for double taps is in use.</summary>
    bool CanTriggerDoubleTap { get; }
    void SetPowerOffCooldown(PowerConfig config);
    void TriggerDoubleTap();

    /// <summary>Once in each frame of a run.</summary>
    void UpdatePowers();
    void DeactivateAndRemoveAllPowers();
    Power? GetPower(string id);
    bool IsUsingHeadStart { get; }

    /// <summary>Makes a power that may be picked up ahead of need. Nothing starts.</summary>
    void Expect(PowerConfig config);
}
