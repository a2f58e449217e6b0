using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Announces moments of the clips that its state plays. Outfits may bring moments of their own.</summary>
public sealed class CharacterAnimationEventTrigger : BaseAnimationEventTrigger
{
    private static readonly List<PlayingClip> _animationClipInfoData = [];

    /// <summary>What outfits call the state it is on.</summary>
    [Authored] private string _state = "";
    [Authored] private AnimationClipEventInfo[] _eventsByClip = [];
    private AnimationClipEventInfo[]? _defaultEventsByClip;

    public void Initialize() => _defaultEventsByClip ??= _eventsByClip;

    public void ResetToDefaultEvents() => _eventsByClip = _defaultEventsByClip ?? _eventsByClip;

    public void OverrideEvents(CharacterAnimatorStateEvents stateEvents)
    {
        if (stateEvents.State != _state) return;
        _eventsByClip = Array.ConvertAll(stateEvents.EventsByClip, events => events.Clone()); // the outfit's own are shared by all who wear it
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        foreach (var events in _eventsByClip) events.Initialize(_debug);
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!AnimatorLayerUtility.IsLayerActive(animator, layer)) return;
        _animationClipInfoData.Clear();
        animator.GetClips(layer, _animationClipInfoData);
        foreach (var playing in _animationClipInfoData)
        {
            foreach (var events in _eventsByClip)
            {
                if (events.Clip.Name != playing.Clip.Name) continue; // characters with other legs play other clips of the same names
                events.Update(state.Time, _listener, playing.Weight, isStateExit: false);
                break;
            }
        }
    }

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        foreach (var events in _eventsByClip)
        {
            events.Update(state.Time, _listener, 1, isStateExit: true);
            events.Reset(state.Time);
        }
    }
}

/// <summary>The moments that an outfit brings for one state.</summary>
[Authored]
public sealed class CharacterAnimatorStateEvents
{
    public string State = "";
    public AnimationClipEventInfo[] EventsByClip = [];
}
