/*
 * Plays a single looping clip directly on a character's animator and ties it to buttons, a frame
 * slider and two labels. Init stores character and clip, starts the node and enables the buttons;
 * Dispose stops the node and clears both, after which IsPlayable is false and the playback methods
 * do nothing. OnUpdate rewrites the labels while a clip is playable.
 */
using System.Globalization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.Presentation.Characters;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Studio;

/// <summary>Plays one clip on a character again and again, halts it, and leads it from frame to frame.</summary>
public sealed class AnimPreviewerPlayer : Component
{
    public const string NoClipMessage = "NO CLIP SELECTED YET!!", NoFramesMessageFormat = "{0}/{1}";

    [Authored] private Label _framesLabel, _clipLabel, _showMenuText;
    [Authored] private SceneObject _content;
    [Authored] private MAVROButton _stopButton, _playButton, _pauseButton, _showMenuButton;
    [Authored] private Slider _frameSlider;

    private CharacterGraphics? _characterGraphics;
    private AnimationClip? _currentClip;
    private DirectClip? _clipNode;

    /// <summary>
    /// Stop and pause only halt the node's time and do not stop the node, so the clip stays
    /// playable after them.
    /// </summary>
    public bool IsPlayable => _currentClip != null && _clipNode is { IsStopped: false };

    /// <summary>To call after <see cref="Dispose"/> when another clip was shown before.</summary>
    public void Init(CharacterGraphics display, AnimationClip clip)
    {
        (_characterGraphics, _currentClip) = (display, clip);
        // The slider is reset without listeners, so that its new value does not seek in the clip
        // before the new node exists.
        Listen(false);
        (_frameSlider.Min, _frameSlider.Max, _frameSlider.Value) = (0, GetTotalFrames(), 0);
        Listen(true);
        _clipNode = display.Animator.PlayDirectly(clip);
        _clipNode.Loops = true;
        // Rewinds to 0 first, then plays at speed 1. Both need the node set above, or they return
        // at once.
        StopCharacterAnimation();
        PlayCharacterAnimation();
        SetInteractable(true);
    }

    /// <summary>Gives the character back to its own animations.</summary>
    public void Dispose()
    {
        if (_currentClip == null) return;
        _clipNode?.Stop();
        _characterGraphics.OrNull()?.UnpauseAnimator();
        (_clipNode, _currentClip) = (null, null);
        // Comes after the fields are cleared, so the labels show the message for no clip and 0/0.
        UpdateStats();
        SetInteractable(false);
    }

    public void PlayCharacterAnimation()
    {
        // Goes on from the present time; only stopping rewinds.
        if (!IsPlayable) return;
        _characterGraphics!.UnpauseAnimator();
        (_clipNode!.Speed, _clipNode.IsPaused) = (1, false);
    }

    /// <summary>Back to the first frame.</summary>
    public void StopCharacterAnimation()
    {
        if (!IsPlayable) return;
        _characterGraphics!.PauseAnimator();
        (_clipNode!.Time, _clipNode.IsPaused) = (0, true);
    }

    public void PauseCharacterAnimation()
    {
        if (!IsPlayable) return;
        _characterGraphics!.PauseAnimator();
        _clipNode!.IsPaused = true;
    }

    public float GetTotalTime() => _currentClip?.Length ?? 0;
    public float GetFrameRate() => _currentClip?.FrameRate ?? 0;
    /// <summary>
    /// A clip of 1.5 s at 30 frames a second has 45 frames.
    /// </summary>
    public int GetTotalFrames() => (int)MathF.Floor(GetTotalTime() * GetFrameRate());
    /// <summary>
    /// The time is wrapped to one pass: 3.25 s into a looping clip of 1.5 s gives 0.25 s, which is
    /// frame 7 at a rate of 30.
    /// </summary>
    public float GetCurrentTime() => IsPlayable ? (float)_clipNode!.Time % GetTotalTime() : 0;
    public int GetCurrentFrame() => (int)MathF.Floor(GetCurrentTime() * GetFrameRate());

    /// <summary>For all who play this clip.</summary>
    public void SetFrameRate(float rate)
    {
        if (_currentClip != null) _currentClip.FrameRate = rate;
    }

    /// <summary>Shows one frame, and halts there.</summary>
    public void SetAnimationToFrame(int frame)
    {
        if (!IsPlayable) return;
        PlayCharacterAnimation();
        PauseCharacterAnimation();
        // Frame 15 of 45 in a clip of 1.5 s lands at 0.5 s. Without the cast the integer division
        // would give 0.
        _clipNode!.Time = (float)frame / GetTotalFrames() * GetTotalTime();
    }

    public void UpdateStats()
    {
        _clipLabel.Text = _currentClip == null ? NoClipMessage : string.Format(CultureInfo.InvariantCulture, "Clip: {0}", _currentClip.Name);
        _framesLabel.Text = string.Format(CultureInfo.InvariantCulture, NoFramesMessageFormat, GetCurrentFrame(), GetTotalFrames());
    }

    protected override void OnStarted()
    {
        UpdateStats();
        _content.Active = false;
        // Opens the menu, as the content was just switched off.
        ToggleMenu();
        _showMenuButton.OnClick.Add(ToggleMenu);
        // Init may have run before, so the buttons follow the present state.
        SetInteractable(IsPlayable);
    }

    protected override void OnUpdate()
    {
        if (IsPlayable) UpdateStats();
    }

    private void ToggleMenu()
    {
        // Chosen before the flip: content that is still active is about to close and gets the "+".
        _showMenuText.Text = _content.Active ? "+" : "-";
        _content.Active = !_content.Active;
    }

    private void SetInteractable(bool isOn) => _stopButton.IsDisabled = _playButton.IsDisabled = _pauseButton.IsDisabled = !isOn;

    private void Listen(bool isOn)
    {
        // Takes all handlers off first, so that a repeated Init does not add them twice.
        _stopButton.OnClick.Remove(StopCharacterAnimation);
        _playButton.OnClick.Remove(PlayCharacterAnimation);
        _pauseButton.OnClick.Remove(PauseCharacterAnimation);
        _frameSlider.ValueChanged -= Seek;
        if (!isOn) return;
        _stopButton.OnClick.Add(StopCharacterAnimation);
        _playButton.OnClick.Add(PlayCharacterAnimation);
        _pauseButton.OnClick.Add(PauseCharacterAnimation);
        _frameSlider.ValueChanged += Seek;
    }

    /// <summary>
    /// The cast cuts off the fraction: 7.9 shows frame 7.
    /// </summary>
    private void Seek(float value) => SetAnimationToFrame((int)value);
}
