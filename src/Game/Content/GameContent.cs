using System.Reflection;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Text;
using MAVRO.Engine.Video;
using MAVRO.Track.Drawing;
using MAVRO.Track.World;

namespace MAVRO.Content;

/// <summary>All that authors wrote and artists made, opened once at the start.</summary>
public static class GameContent
{
    public static ContentLibrary Library { get => ContentLibrary.Current ??= Open(FindFolder()); set => ContentLibrary.Current = value; }

    /// <summary>Where the classes are that content names.</summary>
    public static Assembly[] Code { get; } = [typeof(InstancePool).Assembly, typeof(GameContent).Assembly];

    /// <summary>The folder that was opened.</summary>
    public static string Folder { get; private set; } = "";

    public static ContentLibrary Open(string folder)
    {
        Layers.Register();
        var library = new ContentLibrary(Code);
        AudioClip.Join(library);
        ModelFile.Join(library);
        PictureFile.Join(library);
        VideoClip.Join(library);
        Font.Join(library);
        TrackNotations.Join(library);
        library.Warn = static damage => EngineLog.Error(damage);
        library.AddFolder(folder);
        (Folder, Library) = (folder, library);
        AppFolders.Shipped = Path.Combine(folder, "data");
        return library;
    }

    /// <summary>It lies beside the program, not in a working copy.</summary>
    public static bool IsPublished => Path.GetDirectoryName(Folder) == Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    /// <summary>In a working copy, what authors save shows at once. Nobody writes into a published game.</summary>
    public static ContentWatch? Watch(Stage stage) => IsPublished ? null : ContentWatch.Start(stage, Library, Folder);

    /// <summary>Gives a stage the face in which everything is set that names no other.</summary>
    public static void AddFonts(Stage stage) => stage.Part<Fonts>().Default = Library.Get<Font>("fonts/RunnerDisplay.ttf");

    /// <summary>Beside the program when it was published, else in the working copy above it.</summary>
    private static string FindFolder()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content", "fonts"))) return Path.Combine(at.FullName, "content");
        throw new DirectoryNotFoundException("The folder \"content\" is missing: it belongs beside the program.");
    }
}
