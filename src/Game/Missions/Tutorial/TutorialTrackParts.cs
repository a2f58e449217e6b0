using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;

namespace MAVRO.Missions.Tutorial;

/// <summary>Where the character starts again after a mistake.</summary>
public sealed class TutorialCheckpoint : Component
{
    /// <summary>Counts from the start, without being reached.</summary>
    [Authored] private bool _isInitialPoint;

    [Authored] public void OnCharacterEnter() => SystemProvider.Instance.GetSystem<TutorialSystem>()?.PlayerReachedCheckpoint(SceneObject);

    protected override void OnEnabled()
    {
        if (_isInitialPoint) OnCharacterEnter();
    }
}

/// <summary>The track says how far the tutorial has come.</summary>
public sealed class TutorialStepTrigger : Component
{
    [Authored] private TutorialStep _step;

    [Authored] public void Trigger() => SystemProvider.Instance.GetSystem<TutorialSystem>()?.StepCompleted(_step);
}

/// <summary>The lesson about boards comes in two forms: one slows the game down until the player has done it.</summary>
public sealed class HoverboardTutorialHandler : Component
{
    [Authored] private SceneObject _forcedTutorialElement, _regularTutorialElement;

    protected override void OnCreated()
    {
        var isForced = GameDataManager.Instance.General is { ForceTutorialHoverboardInteraction: true };
        (_forcedTutorialElement.Active, _regularTutorialElement.Active) = (isForced, !isForced);
    }
}
