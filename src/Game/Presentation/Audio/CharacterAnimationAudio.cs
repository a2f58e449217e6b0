/*
 * Ties sounds to frames of animation clips. When CharacterGraphics reports a new controller,
 * AddAudioEventsToAnimationClips gives its clips events that carry an index into
 * _audioClipsInitialized. As a clip plays, its events call handlers such as PlayJump, which look
 * the sound up by that index, so list and events have to be built together.
 */
using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Audio;

/// <summary>Plays sounds that belong to an exact frame of a clip: steps, take-offs, landings. It stands beside the animator, whose clips call it.</summary>
public sealed class CharacterAnimationAudio : AudioHandler
{
    [Authored] private List<KeyFrameAudioEventObject> _keyFrameAudioEventObjects = [];
    [Authored] private string[] _excludedClips = [];
    [Authored] private CharacterAnimationConfig _animationConfig;

    /// <summary>For jumps with springs.</summary>
    [Authored] private AudioClipInfo? _superJumpAudio;
    private readonly List<(KeyFrameInfo Info, KeyFrameAudioEventObject Of)> _audioClipsInitialized = [];
    private CharacterGraphics? _characterGraphics;

    /// <summary>
    /// Needs CharacterGraphics on the same object, and OnCreated to have run.
    /// </summary>
    private Animator TargetAnimator => _characterGraphics!.Animator;

    protected override void OnCreated()
    {
        _characterGraphics = SceneObject.Get<CharacterGraphics>();
        if (_characterGraphics != null) _characterGraphics.OnAnimatorControllerChanged.Add(AddAudioEventsToAnimationClips);
    }

    protected override void OnEnabled() => SetupAudioSources();

    private void AddAudioEventsToAnimationClips(AnimatorController controller)
    {
        // Indices start again at 0, since the events below are numbered afresh for the new
        // controller.
        _audioClipsInitialized.Clear();
        foreach (var sounds in _keyFrameAudioEventObjects)
        {
            if (Array.IndexOf(_excludedClips, sounds.AnimationClipName) >= 0) continue;
            if (controller.FindClip(sounds.AnimationClipName) is not { } clip)
            {
                EngineLog.Warning($"<color=#008000ff>{sounds.AnimationClipName}</color> Query produced no valid result. check: correct enum is selected in keyframe audio object and that all needed information in the object is present");
                continue;
            }
            var events = new List<ClipEvent>();
            foreach (var info in sounds.KeyFrameInfomation)
            {
                // The count before the add is the place that this entry is about to take.
                var index = _audioClipsInitialized.Count.ToString(CultureInfo.InvariantCulture);
                // Frames become seconds: frame 15 of a clip at 30 frames a second gives 0.5. The
                // handler is called by name, so the callback's name and the method's must agree.
                events.Add(new() { At = info.Keyframe / clip.FrameRate, Call = info.Callback.ToString(), Argument = index });
                _audioClipsInitialized.Add((info, sounds));
            }
            TargetAnimator.SetClipEvents(clip, events);
        }
    }

    [Authored]
    private void PlayKeyframeAnimation(int soundIndex)
    {
        if (soundIndex >= _audioClipsInitialized.Count) return;
        var (sound, of) = _audioClipsInitialized[soundIndex];
        if (!IsMuted(of)) PlayClip(sound.Audio);
    }

    [Authored]
    private void PlayJump(int soundIndex)
    {
        // While the spring override is on, even partly faded, the index is ignored and one sound
        // serves for the jump.
        if (_animationConfig.SpringShoesOverride.IsApplied(TargetAnimator)) PlayClip(_superJumpAudio);
        else if (soundIndex < _audioClipsInitialized.Count) PlayClip(_audioClipsInitialized[soundIndex].Info.Audio);
    }

    /// <summary>
    /// One listed layer with any weight is enough, so muting begins as soon as that layer starts to
    /// fade in.
    /// </summary>
    private bool IsMuted(KeyFrameAudioEventObject sounds)
    {
        foreach (var layer in sounds.MutedOnLayers)
            if (TargetAnimator.GetLayerWeight((int)layer) > 0) return true;
        return false;
    }
}
