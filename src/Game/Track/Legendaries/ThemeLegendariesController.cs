/*
 * Owns one LegendaryTemplateInstance for each legendary template of the loaded theme. A newly
 * loaded theme replaces the whole set, and every update passes the clock's delta and the
 * character's Z to each instance. The character and its motor are looked up once, on creation.
 */
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Legendaries;

/// <summary>Shows the great sights of the city that one runs through.</summary>
public sealed class ThemeLegendariesController : Component
{
    private LegendaryTemplateInstance[] _instances = [];
    private CharacterMotor? _motor;
    private Transform? _characterTransform;

    protected override void OnCreated()
    {
        var character = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter;
        (_characterTransform, _motor) = (character?.Transform, character?.Motor);
        ThemeSystem.Instance.NotifyOnThemeLoaded(HandleThemeLoaded);
        Listen(EventProvider.State_GameEndedRun, HandleRunEnded);
        if (_motor != null) Listen(_motor.OnWorldRepositioned, HandleWorldRepositioned);
    }

    protected override void OnDestroyed()
    {
        ThemeSystem.Instance.UnNotifyOnThemeLoaded(HandleThemeLoaded);
        DestroyInstances();
    }

    protected override void OnUpdate()
    {
        // Without a living character nothing advances, not even the pauses of hidden legendaries.
        if (!_characterTransform.IsAlive()) return;
        var z = _characterTransform.Position.Z;
        foreach (var instance in _instances) instance.UpdateTime(Stage.Current.Clock.Delta, z);
    }

    private void HandleThemeLoaded(ThemeConfig theme)
    {
        // The old copies go first, or they would stay in the scene with nothing left to update
        // them.
        DestroyInstances();
        _instances = [.. theme.LegendaryTemplates.Select(config => new LegendaryTemplateInstance(SceneObject, config))];
    }

    private void DestroyInstances()
    {
        foreach (var instance in _instances) instance.Destroy();
        _instances = [];
    }

    private void HandleRunEnded()
    {
        // Z 0 is also where the constructor measures from, so each stands at its VisibleOffset
        // again. This brings back hidden ones too, cutting their pause short.
        foreach (var instance in _instances) instance.MoveInstanceFrom(0);
    }

    private void HandleWorldRepositioned(float distance)
    {
        // A shift of 500 takes a legendary from 1200 to 700. Without it the distances to the
        // shifted character would be wrong.
        foreach (var instance in _instances) instance.WorldRepositioned(distance);
    }
}
