using MAVRO.Base.Work;
using MAVRO.Engine.Device;
using MAVRO.Events;

namespace MAVRO.App.Launch;

/// <summary>
/// A link that is followed while the game runs starts a second one, which may not touch the player's progress.
/// It leaves the link in the player's folder, where nobody else can write, and the game that runs takes it from there.
/// </summary>
public sealed class LinkSlot : IDisposable
{
    private const string FileName = "link";

    private readonly string _file;
    private readonly Stage _stage;
    private readonly Action _comeToFront;
    private readonly SynchronizationContext _mainThread = SynchronizationContext.Current!;
    private readonly PeriodicTimer _timer = new(TimeSpan.FromSeconds(0.5));
    private bool _isSeen, _isStarted, _isClosed;

    public LinkSlot(string folder, Stage stage, Action comeToFront)
    {
        (_file, _stage, _comeToFront) = (Path.Combine(folder, FileName), stage, comeToFront);
        EventProvider.Ui_MainMenuShown.AddListener(Begin);
        Task.Run(Watch).LetGo(); // a slow disk must not be felt
    }

    public static void Leave(string folder, string link)
    {
        var file = Path.Combine(folder, FileName);
        var written = $"{file}.{Environment.ProcessId}";
        File.WriteAllText(written, link);
        WholeFile.Place(written, file);
    }

    /// <summary>The window comes at once. What the link brings would get in the way of a run, or of the start: it waits, even for another evening.</summary>
    public void Take()
    {
        if (_isClosed || !File.Exists(_file)) return;
        if (!_isSeen) _comeToFront();
        _isSeen = true;
        if (!_isStarted || AppManagers.CoreRunner.IsInActiveRun) return;
        string link;
        try
        {
            link = File.ReadAllText(_file);
            File.Delete(_file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return; } // somebody looks at it: the next time, then
        _isSeen = false;
        _stage.Part<WebLinks>().Activate(link);
    }

    public void Dispose()
    {
        _isClosed = true;
        EventProvider.Ui_MainMenuShown.RemoveListener(Begin);
        _timer.Dispose();
    }

    private void Begin() => _isStarted = true;

    private async Task Watch()
    {
        while (await _timer.WaitForNextTickAsync())
            if (File.Exists(_file)) _mainThread.Post(_ => Take(), null);
    }
}
