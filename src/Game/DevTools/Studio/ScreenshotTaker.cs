using System.Globalization;
using MAVRO.Base.Clocks;
using MAVRO.Base.Files;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;

namespace MAVRO.DevTools.Studio;

/// <summary>Writes the whole window as a picture: every so often, and when a key is pressed.</summary>
public sealed class ScreenshotTaker : Component
{
    private const string SCREENSHOT_TIME_FORMAT = "HH.mm.ss", SCREENSHOT_FILE_FORMAT = "Screenshot - @{0}x - {1}{2}", SCREENSHOT_EXTENSION = ".png";

    /// <summary>Below the player's own folder, unless it is a whole path.</summary>
    [Authored] private string _screenshotPath = "Screenshots";

    /// <summary>So many pixels for one of the window, on each side.</summary>
    [Authored] private int _supersizeFactor = 4;

    /// <summary>In seconds of the game. 0: only the key counts.</summary>
    [Authored] private float _captureInterval = 1;
    [Authored] private Key _manualCaptureKey = Key.Space;
    private float _captureTimer;

    public void TakeScreenshot() => Run(Write());

    protected override void OnUpdate()
    {
        if (_captureInterval > 0)
        {
            if (_captureTimer >= _captureInterval)
            {
                TakeScreenshot();
                _captureTimer -= _captureInterval;
            }
            _captureTimer += VantorTime.deltaTime;
        }
        var keys = Stage.Current.Part<InputEvents>().Keys;
        for (var i = 0; i < keys.Count; i++)
            if (keys[i] is { IsDown: true, IsRepeat: false } key && key.Key == _manualCaptureKey) TakeScreenshot();
    }

    private IEnumerator<Wait> Write()
    {
        yield return Wait.EndOfFrame;
        var folder = Path.Combine(AppFolders.Persistent, _screenshotPath);
        Directory.CreateDirectory(folder);
        var time = DateTime.Now.ToString(SCREENSHOT_TIME_FORMAT, CultureInfo.InvariantCulture);
        var file = folder + "/" + string.Format(CultureInfo.InvariantCulture, SCREENSHOT_FILE_FORMAT, _supersizeFactor, time, SCREENSHOT_EXTENSION);
        Stage.Current.Part<Screen>().TakePicture(file, _supersizeFactor);
        Console.WriteLine(file);
    }
}
