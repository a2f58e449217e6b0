/*
 * Keeps an on/off state and passes it on to listeners, to a click sound and to three flags of an
 * animator. Toggle, the ToggleState setter and clicks all end in Toggled, which raises the events,
 * while SilentToggle only redraws. The animator is fed only after Initialize, which the button
 * calls itself on creation or which is called from outside with a group. A redraw asked for
 * earlier is remembered and made up for then.
 */
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Events;

namespace MAVRO.UI.Controls;

/// <summary>A button that stays on or off. In a group only one is on, and a click on that one does nothing.</summary>
public class ToggleButton : Clickable
{
    public const string AnimatorParameterIsPointerOnTop = "IsPointerOnTop", AnimatorParameterIsPressed = "IsPressed", AnimatorParameterToggleState = "ToggleState";

    [Authored] private RichTextLocalized? _label;
    [Authored] private bool _initializeOnAwake, _toggleState;
    [Authored] private Animator? _animator;

    private RadioGroup? _radioGroup;
    private int _isPointerOnTopHash, _isPressedHash, _toggleStateHash;
    private bool _isInitialized, _updateVisualsOnInitialize, _hasMappedStringsToHashes;

    [Authored] public event Action<bool>? OnToggle;
    [Authored] public event Action? OnToggledOn, OnToggledOff;

    [Authored] public EventId ClickSoundId { get; set; } = EventId.Audio_GuiTab;
    [Authored] public AudioClipInfo? ClickSoundInfo { get; set; }

    /// <summary>For switches. Tabs go off in silence.</summary>
    [Authored] public AudioClipInfo? OffSoundInfo { get; set; }

    public bool ToggleState
    {
        get => _toggleState;
        set
        {
            // Setting the value it has already raises no event and plays no sound.
            if (_toggleState != value) Toggle();
        }
    }

    private static Log Log => AppLegacyLoggers.Instance.UI;

    public void Initialize(RadioGroup? group, bool force)
    {
        // A second call does nothing unless forced. Force is the way to give the button another
        // group or to read the parameters of the animator anew.
        if (_isInitialized && !force) return;
        _radioGroup = group;
        MapParameters();
        _isInitialized = true;
        // Redraws only if that was asked for before. The flag does not say what to draw:
        // UpdateVisuals reads the state as it is now.
        if (!_updateVisualsOnInitialize) return;
        _updateVisualsOnInitialize = false;
        UpdateVisuals();
    }

    /// <summary>Changes the state and tells everybody, in a group or not.</summary>
    public void Toggle()
    {
        _toggleState = !_toggleState;
        Toggled();
    }

    /// <summary>Switches it without telling anybody.</summary>
    public void SilentToggle(bool state)
    {
        _toggleState = state;
        UpdateVisuals();
    }

    public void SetLabel(Func<string> text) => _label.OrNull()?.SetText(text);

    protected override void OnCreated()
    {
        if (_initializeOnAwake) Initialize(null, force: false);
    }

    protected override void OnEnabled() => UpdateVisuals();

    protected override void Clicked()
    {
        // Outside a group each click flips the state. In a live group a click can only turn it on;
        // turning the former one off is not done here.
        if (!_radioGroup.IsAlive() || !_toggleState) Toggle();
    }

    protected override void UpdateVisuals()
    {
        if (!_isInitialized)
        {
            _updateVisualsOnInitialize = true;
            return;
        }
        if (!_animator.IsAlive())
        {
            Log.Error("ToggleButton was unable to update bool conditions in animator because animator is null - this should not happen.");
            return;
        }
        // Set only if all three parameters were found, so the animator is never given an ID of 0.
        if (!_hasMappedStringsToHashes)
        {
            Log.Error("ToggleButton failed to match string to parameters in attached animation controller, unable to update bool conditions");
            return;
        }
        _animator.SetBool(_isPointerOnTopHash, _isPointerOnTop);
        _animator.SetBool(_isPressedHash, _isPressed);
        _animator.SetBool(_toggleStateHash, _toggleState);
    }

    private void Toggled()
    {
        // Listeners hear of the change before the sound and the redraw. The state is read again
        // after OnToggle, so a listener that calls SilentToggle there decides which branch runs.
        OnToggle.Raise(_toggleState);
        if (_toggleState)
        {
            OnToggledOn.Raise();
            PlayClickSound(ClickSoundInfo, ClickSoundId);
        }
        else
        {
            OnToggledOff.Raise();
            PlayClickSound(OffSoundInfo, EventId.None);
        }
        UpdateVisuals();
    }

    private void MapParameters()
    {
        (_isPointerOnTopHash, _isPressedHash, _toggleStateHash) = (0, 0, 0);
        // An ID of 0 stands for not found. Without an animator the loop has nothing to go through,
        // and all three stay 0.
        foreach (var parameter in _animator.OrNull()?.Parameters ?? [])
        {
            if (parameter.Name == AnimatorParameterIsPointerOnTop) _isPointerOnTopHash = parameter.Id;
            else if (parameter.Name == AnimatorParameterIsPressed) _isPressedHash = parameter.Id;
            else if (parameter.Name == AnimatorParameterToggleState) _toggleStateHash = parameter.Id;
        }
        _hasMappedStringsToHashes = _isPointerOnTopHash != 0 && _isPressedHash != 0 && _toggleStateHash != 0;
        // A missing animator is not reported here parameter by parameter; UpdateVisuals logs it.
        if (_hasMappedStringsToHashes || !_animator.IsAlive()) return;
        if (_isPointerOnTopHash == 0) ReportMissing(AnimatorParameterIsPointerOnTop);
        if (_isPressedHash == 0) ReportMissing(AnimatorParameterIsPressed);
        if (_toggleStateHash == 0) ReportMissing(AnimatorParameterToggleState);
    }

    private static void ReportMissing(string parameter) =>
        Log.Error($"ToggleButton failed to find the {parameter} parameter in the attached animation controller - this must be addressed for animations to work properly.");
}
