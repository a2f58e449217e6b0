using System.Diagnostics;

namespace MAVRO.Engine.Authoring;

/// <summary>Takes up what authors save while the game runs: assets in place, templates with their next copy. A mistake is told, and the last sound version stays.</summary>
public sealed class ContentWatch : IDisposable
{
    /// <summary>Editors write a file in several steps.</summary>
    private static readonly TimeSpan _rest = TimeSpan.FromMilliseconds(100);

    private readonly Stage _stage;
    private readonly ContentLibrary _content;
    private readonly string _folder;
    private readonly FileSystemWatcher _watcher;
    private readonly Lock _gate = new();
    private readonly HashSet<string> _saved = [];
    private long _lastSave;

    private ContentWatch(Stage stage, ContentLibrary content, string folder)
    {
        (_stage, _content, _folder) = (stage, content, folder);
        _watcher = new(folder) { Filters = { "*.xml", "*.tsv", "*.json" }, IncludeSubdirectories = true, NotifyFilter = NotifyFilters.LastWrite | NotifyFilters.FileName };
        _watcher.Changed += Note;
        _watcher.Created += Note;
        _watcher.Renamed += Note;
        stage.Join(FrameStep.Posted, TakeUp);
    }

    /// <summary>Something was taken up.</summary>
    public event Action? Renewed;

    /// <summary>A table or a file of data, by its path. Whoever reads those takes them up.</summary>
    public event Action<string>? Saved;

    /// <summary>None where the system can't watch any more folders: the game goes on without.</summary>
    public static ContentWatch? Start(Stage stage, ContentLibrary content, string folder)
    {
        var watch = new ContentWatch(stage, content, folder);
        try
        {
            watch._watcher.EnableRaisingEvents = true;
            return watch;
        }
        catch (IOException e)
        {
            watch.Dispose();
            content.Warn($"Saved content will show at the next start only: {e.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        _stage.Leave(FrameStep.Posted, TakeUp);
        _watcher.Dispose();
    }

    private void Note(object _, FileSystemEventArgs saved)
    {
        lock (_gate) _saved.Add(saved.FullPath);
        _lastSave = Stopwatch.GetTimestamp();
    }

    private void TakeUp()
    {
        if (_lastSave == 0 || Stopwatch.GetElapsedTime(_lastSave) < _rest) return;
        string[] saved;
        lock (_gate)
        {
            saved = [.. _saved];
            _saved.Clear();
            _lastSave = 0;
        }
        foreach (var path in saved)
            if (File.Exists(path)) Renew(path);
        Renewed.Raise();
    }

    private void Renew(string path)
    {
        if (!path.EndsWith(".xml", StringComparison.OrdinalIgnoreCase))
        {
            Saved.Raise(path);
            return;
        }
        var id = Path.GetRelativePath(_folder, path).Replace('\\', '/')[..^".xml".Length];
        try
        {
            _content.Add(id, () => File.ReadAllText(path));
            _content.Reload(id);
        }
        catch (ContentException mistakes) { _content.Warn(mistakes.Message); }
    }
}
