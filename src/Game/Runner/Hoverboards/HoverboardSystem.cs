using MAVRO.Runner.Powers;

namespace MAVRO.Runner.Hoverboards;

/// <summary>The boards of the run.</summary>
public interface HoverboardSystem
{
    bool HasActiveHoverboard { get; }

    /// <summary>The board that waits for a double tap. None until it is loaded.</summary>
    Hoverboard? SelectedHoverboard { get; }

    /// <summary>What the player's own board does.</summary>
    PowerConfig? SelectedHoverboardPowerConfig { get; }

    /// <param name="onComplete">Hears whether there is a board.</param>
    void LoadSelectedRunBoard(Action<bool>? onComplete = null);

    /// <summary>Loads two of the player's boards ahead of need.</summary>
    void SetupRandomBoards();

    /// <summary>Who has lost the selected board gets the usual one.</summary>
    void RefreshSelectedBoard();
    void TurnOnBoardUpgrade(string boardId, string upgradeId);
    void TurnOffBoardUpgrade(string boardId, string upgradeId);
    HoverboardPowerUIVisuals? GetDefaultVisualsForPower(HoverboardPowerType type);

    /// <summary>Puts the character on one of the player's boards, whichever.</summary>
    void RequestRandomOwnedHoverboard();

    /// <summary>What is ridden in this scene, with its upgrades.</summary>
    (string Board, string[] Upgrades) GetBoardInfo();
}

/// <summary>What a ride costs. Without one, boards are free.</summary>
public interface BoardPayment
{
    /// <summary>The game mode and the tutorial allow boards by now.</summary>
    bool AreBoardsAllowed { get; }

    /// <summary>The player has one, or rides for free.</summary>
    bool CanPay();

    /// <summary>Leads the player to where there are some.</summary>
    void OfferMore();
    void Pay();
}
