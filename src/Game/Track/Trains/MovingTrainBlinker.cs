/*
 * Flashes a tram's lamps by tweening a factor towards 1 and writing the scaled colour into the
 * tram's own copy of the lamp material. The tween is made once, at creation; each entry of the
 * character finds the lamp and restarts it.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;
using MAVRO.Runner.Motor;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Trains;

public sealed class MovingTrainBlinkerConfig : DataAsset
{
    [Authored] public KeyCurve Animation { get; private set; } = KeyCurve.Linear;

    /// <summary>In seconds.</summary>
    [Authored] public float Duration { get; private set; } = 0.3f;
    [Authored] public int Loops { get; private set; } = 1;
}

/// <summary>The lamps of a tram: they flash when the character comes into its way. Wire a trigger of the tram to <see cref="OnCharacterEnter"/>.</summary>
public sealed class MovingTrainBlinker : Component
{
    [Authored] private MovingTrainBlinkerConfig _config;
    private Material? _cachedMaterial;
    private Tween? _tweener;
    private Color _color = new(0, 0, 0);
    private int _light;

    [Authored]
    public void OnCharacterEnter(CharacterMotor motor)
    {
        _tweener?.Kill();
        if (FindLamp() is null) return;
        _light = 0;
        _tweener?.Restart();
    }

    protected override void OnCreated()
    {
        _tweener = Tween.To(this, static b => b._light, static (b, light) => b.Shine(light), 1, _config.Duration).With(_config.Animation).Repeat(_config.Loops);
        // Stopped straight away: until FindLamp has succeeded, Shine has no material to write to.
        _tweener.Kill();
    }

    protected override void OnDisabled() => _tweener?.Kill();

    private Material? FindLamp()
    {
        if (_cachedMaterial != null) return _cachedMaterial;
        // Nothing is cached without a theme that has lights, so the next entry looks again.
        if (ThemeSystem.Instance.Theme?.Lights is not { } lights) return null;
        _color = lights.Color;
        // The theme's id names the shared material; the helper returns this tram's clone, so other
        // trams stay dark.
        return _cachedMaterial = SceneObject.Parent?.GetBelow<TrainMaterialHelper>()?.GetCachedMaterial(lights.Id);
    }

    private void Shine(int light)
    {
        _light = light;
        // Alpha isn't scaled.
        _cachedMaterial!.Color = new(_color.R * light, _color.G * light, _color.B * light, _color.A);
    }
}
