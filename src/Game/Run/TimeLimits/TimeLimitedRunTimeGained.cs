/*
 * Two displays driven by events alone. TimeLimitedRunTimeGained lets a text rise for each booster,
 * and TimeLimitedRunTimesUp shows its message from State_TLR_TimeRanOut, dispatched by the clock,
 * until State_TLR_LimboDone, dispatched by TimeLimitedStateTimeOut just before it queues its
 * offer.
 */
using MAVRO.App;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Run.GameModes;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.TimeLimits;

/// <summary>The seconds that were found rise and fade.</summary>
public sealed class TimeLimitedRunTimeGained : Component
{
    [Authored] private Rect _root;
    [Authored] private FadingText _fader;
    [Authored] private float _movementHeight = 120, _movementTime = 1.2f, _fadeTime = 0.3f;
    private Tween? _tween;
    private string _text = "";

    protected override void OnCreated()
    {
        Listen(EventProvider.Pickups_TimeBooster, OnGetTime);
        // The text is made once, from the booster's configured value, and used again for each
        // pickup.
        if (AppManagers.Scenes.GetInfo<TimeLimitedRunInfo>() is { } info && UIHelper.TryFormatTime(0, info.PickupTimeValue, out var time, 1)) _text = "+" + time;
    }

    protected override void OnDestroyed()
    {
        _tween?.Kill();
    }

    private void OnGetTime()
    {
        // A booster may come while the last text still rises; without this two sequences would
        // move the same root.
        _tween?.Kill();
        _root.AnchoredPosition = default;
        _fader.FadeInText(_text, _fadeTime);
        // The empty inner sequence only serves to call the fade at its time. With the default
        // values it starts at 0.9, so that a fade of 0.3 ends together with the movement at 1.2.
        _tween = new Sequence(this)
            .Append(_root.MoveAnchoredTo(new(0, _movementHeight), _movementTime))
            .Insert(_movementTime - _fadeTime, new Sequence(this).OnComplete(() => _fader.FadeOutText(_fadeTime)))
            .Unscaled();
    }
}

/// <summary>Tells that the time is up, until the offer of more comes.</summary>
public sealed class TimeLimitedRunTimesUp : Component
{
    [Authored] private SceneObject _background, _animatedText;

    protected override void OnCreated()
    {
        Listen(EventProvider.State_TLR_TimeRanOut, OnLimboStart);
        Listen(EventProvider.State_TLR_LimboDone, OnLimboDone);
        // Starts hidden, whatever was authored.
        OnLimboDone();
    }

    private void OnLimboStart() => Show(true);
    private void OnLimboDone() => Show(false);
    private void Show(bool shown) => _background.Active = _animatedText.Active = shown;
}
