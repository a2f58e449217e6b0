namespace MAVRO.Run.Boosters;

/// <summary>Head starts and score boosters: bought before, used in the run, up to three of each.</summary>
public interface BoosterSystem
{
    /// <summary>Seconds for which a head start is still offered. May be below zero.</summary>
    float HeadstartViewTimer { get; }

    /// <inheritdoc cref="HeadstartViewTimer"/>
    float ScoreBoosterViewTimer { get; }
    bool HeadstartActive { get; }
    bool ScoreBoosterActive { get; }
    bool HeadstartMaxed { get; }
    bool ScoreBoosterMaxed { get; }
    int ScoreBoosterTier { get; }

    /// <summary>Offers one, if the player has one or knows what it is.</summary>
    void StartHeadstartTimer();

    /// <summary>Uses one, or offers more.</summary>
    void TryToUseHeadstart();

    /// <summary>Lands at once. For runs that end in the air.</summary>
    void FinishFlightIfNeeded();

    /// <inheritdoc cref="StartHeadstartTimer"/>
    void StartScoreBoosterTimer();

    /// <inheritdoc cref="TryToUseHeadstart"/>
    void TryToUseScoreBooster();

    /// <summary>The world has moved back by so much.</summary>
    void WorldReposition(float amount);

    /// <summary>Once in each frame of a run.</summary>
    void UpdateBoosterSystem();
    void HideHeadstart();
}
