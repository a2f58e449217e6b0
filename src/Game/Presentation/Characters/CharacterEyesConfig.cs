namespace MAVRO.Presentation.Characters;

/// <summary>When a character blinks. All times in seconds.</summary>
[Authored]
public sealed class EyeBlinkSettings
{
    public bool Enable = true;
    public float BlinkDuration = 0.15f;
    public float MinTimeBetweenBlinks = 0.4f, MaxTimeBetweenBlinks = 5.7f;
}

/// <summary>How a character looks at things.</summary>
[Authored]
public sealed class EyeFocusSettings
{
    public bool Enable = true;

    /// <summary>The eyes' material on the head.</summary>
    public int EyeMaterialIndex;

    /// <summary>How far the gaze wanders round its goal, in the goal's own units.</summary>
    public Vector2 FocusAreaSize = new(25, 20);

    /// <summary>The furthest the eyes turn, in radians.</summary>
    public Vector2 TextureOffsetLimit = new(0.5f);

    /// <summary>By so much nearer a lost goal has to come before it is seen again.</summary>
    public Vector2 OutOfFocusOffsetDecrease = new(0.1f);
    public float MaxTimeBetweenShifts = 1, MinTimeBetweenShifts = 0.1f;
}

/// <summary>What the eyes of an outfit do by themselves.</summary>
public sealed class CharacterEyesConfig : DataAsset
{
    [Authored] private bool _forceResetSettings;
    [Authored] private EyeBlinkSettings _blinkSettings = new();
    [Authored] private EyeFocusSettings _focusSettings = new();

    public void ApplyToCharacter(CharacterGraphics graphics)
    {
        if (_forceResetSettings && graphics.EyeControlSwitchTransform is { } controls) controls.Position = Vector3.Zero;
        if (graphics.BlinkController.OrNull() is { } blink)
        {
            blink.Initialize(_blinkSettings.Enable ? _blinkSettings : null);
            if (_blinkSettings.Enable) blink.EnableBlinkIfValid();
        }
        if (graphics.EyeFocusController.OrNull() is { } focus)
        {
            focus.Initialize(graphics, _focusSettings.Enable ? _focusSettings : null);
            if (_focusSettings.Enable) focus.EnableEyeFocusIfValid();
        }
    }
}
