using MAVRO.Runner.Powers;

namespace MAVRO.Runner.Hoverboards;

/// <summary>The boards of the run.</summary>
public interface HoverboardSystem
{
    bool HasActiveHoverboard { get; }

    /// <summary>What the player's own board does.</summary>
    PowerConfig? SelectedHoverboardPowerConfig { get; }

    /// <summary>Puts the character on one of the player's boards, whichever.</summary>
    void RequestRandomOwnedHoverboard();
}

/// <summary>What a ride costs. Without one, boards are free.</summary>
public interface BoardPayment
{
    /// <summary>The game mode and the tutorial allow boards by now.</summary>
    bool AreBoardsAllowed { get; }

    /// <summary>The player has one, or rides for free. If not, more are offered.</summary>
    bool CanPay();
    void Pay();
}
