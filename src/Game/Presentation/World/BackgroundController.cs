/*
 * Rebuilds a stack of backdrop layers whenever a theme is loaded and carries them along with the
 * character. Its own transform follows the character's Z at the theme's distance, while the
 * layers, as children, move only within it. Until a theme has arrived the list is empty and the
 * update moves nothing but the transform. Destruction ends the subscription before it disposes of
 * the layers.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;
using MAVRO.Track.Themes;

namespace MAVRO.Presentation.World;

/// <summary>Keeps the scenery of the city at its distance ahead of the character, and lets its layers pass by.</summary>
public sealed class BackgroundController : Component
{
    /// <summary>Each layer takes a copy.</summary>
    [Authored] private Material? _baseMaterial;
    [Authored] private Material _DepthMaterial;
    private readonly GlobalBool _runPaused = VariableProvider.Instance.GetBool(BoolVariableId.RunPaused)!;
    private readonly List<BackgroundLayerController> _layers = [];
    private MainCharacterSystem? _mainCharacterSystem;
    private float _distanceFromPlayer;

    protected override void OnCreated()
    {
        _mainCharacterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        ThemeSystem.Instance.NotifyOnThemeLoaded(OnThemeLoaded);
    }

    protected override void OnLateUpdate()
    {
        if (_runPaused.Value || _mainCharacterSystem?.MainCharacter.OrNull()?.Motor is not { } motor) return;
        Transform.Position = new(0, 0, motor.WorldBodyCenterPosition.Z + _distanceFromPlayer);
        // The layers get the distance run in this frame, not a time: at speed 20 and 0.05 seconds
        // that is 1 unit.
        foreach (var layer in _layers) layer.Update(motor.Velocity.Z * VantorTime.deltaTime);
    }

    protected override void OnDestroyed()
    {
        ThemeSystem.Instance.UnNotifyOnThemeLoaded(OnThemeLoaded);
        Clear();
    }

    private void OnThemeLoaded(ThemeConfig theme)
    {
        if (!_baseMaterial.IsAlive())
        {
            EngineLog.Error("A base material is required in the BackgroundController");
            return;
        }
        // The layers of the previous theme must go first, or both backdrops would show together.
        Clear();
        _distanceFromPlayer = theme.DistanceFromPlayer;
        for (var i = 0; i < theme.BackgroundLayers.Count; i++)
        {
            var config = theme.BackgroundLayers[i];
            if (BackgroundLayerController.CreateLayerController(Transform, config, config.Material ?? _baseMaterial) is not { } layer) continue;
            layer.Prepare(theme.Limits);
            _layers.Add(layer);
            // Needs the objects that Prepare made, since it copies them. The index keeps the
            // layers in the order of the theme: the third gets queue 1902.
            if (theme.ForceSkylineToBack) layer.ForceSkylineToBack(_DepthMaterial, i);
        }
    }

    private void Clear()
    {
        foreach (var layer in _layers) layer.Dispose();
        _layers.Clear();
    }
}
