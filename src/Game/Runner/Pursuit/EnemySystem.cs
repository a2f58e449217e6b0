/*
 * Gives other code the authored pursuers through the EnemySystem interface; the result is null
 * without data or an authored enemy, so callers must check.
 */
using MAVRO.App.Scenes;

namespace MAVRO.Runner.Pursuit;

/// <summary>Those who chase the character.</summary>
public interface EnemySystem
{
    GuardAndDogBehaviour? GuardAndDogBehaviour { get; }
}

public sealed class MainEnemySystemData : Component
{
    [Authored] public GuardAndDogBehaviour? Enemy { get; private set; }
}

public sealed class MainEnemySystem : DataThemeSystem<MainEnemySystemData, EnemySystem>, EnemySystem
{
    public GuardAndDogBehaviour? GuardAndDogBehaviour => _data?.Enemy;
}
