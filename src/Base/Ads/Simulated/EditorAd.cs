/*
 * Plays one simulated advert as a coroutine on AdRequestManager: wait, build the canvas, count
 * down, decide the outcome, tear down, report closing. Listeners hear OnShow once the canvas
 * stands, OnSuccess only after a full countdown without a drawn failure, and OnClosed at the end,
 * whether the advert was seen through, failed or was cut short. Delays and countdown run in real
 * time, so a paused or slowed game clock doesn't hold them up.
 */
using MAVRO.Base.Ads.Requests;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Base.Ads.Simulated;

/// <summary>Fills the screen with a colour and counts down. Left Control closes it, before its end too.</summary>
public sealed class EditorAd(
    float duration, float failureRate, float openDelay, float closeDelay, EditorAdConfiguration.WatchFailureType failureType,
    Color color, string name, int canvasSortOrder = 0)
{
    private static readonly Color _red = new(1, 0, 0, 1), _green = new(0, 1, 0, 1);

    /// <summary>
    /// Both are set by Build, which Play calls only after the opening delay; nothing may touch them
    /// before that.
    /// </summary>
    private SceneObject _canvas = null!;
    private Label _timer = null!;

    public event Action? OnShow, OnClosed;

    /// <summary>Seen to its end.</summary>
    public event Action? OnSuccess;

    private static bool IsKeyDown
    {
        // Only a fresh press counts. Repeats from a key held down are ignored, so holding it
        // doesn't close the card.
        get
        {
            foreach (var key in Stage.Current.Part<InputEvents>().Keys)
                if (key is { Key: Key.LeftControl, IsDown: true, IsRepeat: false }) return true;
            return false;
        }
    }

    public void Show() => AdRequestManager.Instance!.Run(Play());

    /// <summary>
    /// An early close skips the whole outcome step, so it gives neither success nor failure, yet
    /// still reaches OnClosed. With a duration of 0 the countdown is skipped and the outcome is
    /// decided at once.
    /// </summary>
    private IEnumerator<Wait> Play()
    {
        yield return Wait.RealSeconds(openDelay);
        Build();
        OnShow.Raise();
        var (elapsed, isClosed) = (0f, false);
        while (elapsed < duration && !(isClosed = IsKeyDown))
        {
            yield return Wait.NextFrame;
            _timer.Text = FormattableString.Invariant($"{name} will finish in {duration - elapsed:0.0}");
            // Added after the wait, so the time of the frame just passed counts. With a duration
            // of 5 the label starts at 5.0, and the loop ends once the sum reaches 5.
            elapsed += Stage.Current.Clock.UnscaledDelta;
        }
        if (!isClosed)
        {
            // The draw is at least 0 and below 1: a rate of 0 never fails, 1 always does, and 0.25
            // fails about one time in four.
            var hasFailed = failureRate > 0 && failureRate > Random.Shared.NextSingle();
            (_timer.Text, _timer.Color) = hasFailed ? (name + " has failed", _red) : (name + " is finished", _green);
            // Raised while the card is still up, so success is reported before OnClosed. The card
            // then waits for the key, unless it failed and ForceClose is set.
            if (!hasFailed) OnSuccess.Raise();
            while (!IsKeyDown && !(hasFailed && failureType == EditorAdConfiguration.WatchFailureType.ForceClose)) yield return Wait.NextFrame;
        }
        _canvas.Destroy();
        if (closeDelay > 0) yield return Wait.RealSeconds(closeDelay);
        OnClosed.Raise();
    }

    private void Build()
    {
        _canvas = Rect.Make("DUMMY_CANVAS", Stage.Current.Root).SceneObject;
        _canvas.Add<Canvas>().Order = canvasSortOrder;
        var panel = Rect.Make("DUMMY_PANEL", _canvas).SceneObject;
        panel.Add<Image>().Color = color;
        AddLabel("Timer Label", panel, 30).Text = $"SHOWING {name.ToUpperInvariant()}\n\nTap LeftCtrl\n to close";
        _timer = AddLabel("Center Label", panel, 20);
        _timer.Rect.Anchors = new(new(0, 0.8f), new(1, 1));
    }

    private static Label AddLabel(string name, SceneObject panel, float size)
    {
        var label = Rect.Make(name, panel).SceneObject.Add<Label>();
        (label.Size, label.TakesPointer) = (size, false);
        return label;
    }
}
