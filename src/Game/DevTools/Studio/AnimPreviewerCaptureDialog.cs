/*
 * Shows a waiting message during a capture, then a completion message that closes the dialog by
 * itself after a short time.
 */
namespace MAVRO.DevTools.Studio;

/// <summary>Asks for a moment while pictures are taken, and says when they are.</summary>
public sealed class AnimPreviewerCaptureDialog : Component
{
    private const float Reading = 1.5f;

    [Authored] private SceneObject _messages, _waitingMessage, _completionMessage;
    private string _defaultOutput = "";
    private Routine? _closing;

    public void OpenSettings() { }

    public void OpenWaiting()
    {
        SceneObject.Active = true;
        _messages.Active = true;
        _waitingMessage.Active = true;
        _completionMessage.Active = false;
    }

    public void OpenComplete()
    {
        (_messages.Active, _waitingMessage.Active) = (true, false);
        // The countdown is only started while the dialog is active in the hierarchy.
        if (!SceneObject.ActiveInHierarchy) return;
        // A second completion restarts the countdown: coming 1 s after the first, it closes at 2.5
        // s and not at 1.5 s.
        _closing?.Stop();
        _closing = Run(Complete());
    }

    public void Close() => SceneObject.Active = _messages.Active = false;

    protected override void OnStarted() => _defaultOutput = AnimationPreviewerSettings.DefaultOutput;

    private IEnumerator<Wait> Complete()
    {
        // Set here, so the message appears only when the countdown runs.
        _completionMessage.Active = true;
        yield return Wait.Seconds(Reading);
        _completionMessage.Active = _messages.Active = false;
        Close();
    }
}
