namespace MAVRO.Base.Files;

/// <summary>Where the program keeps its files. Set before any other class of the game is touched, or left at the convention of the platform.</summary>
public static class AppFolders
{
    /// <summary>Progress, settings and everything else that must outlive the program.</summary>
    public static string Persistent { get; set; } = Under(Environment.SpecialFolder.LocalApplicationData);

    /// <summary>What was shipped with the program, read-only.</summary>
    public static string Shipped { get; set; } = Path.Combine(AppContext.BaseDirectory, "content", "data");

    /// <summary>What may vanish between two starts. Nobody else can write there.</summary>
    public static string Temporary { get => field ?? Path.Combine(Persistent, "temporary"); set; }

    /// <summary>On Linux this is XDG_DATA_HOME or ~/.local/share.</summary>
    private static string Under(Environment.SpecialFolder folder) =>
        Path.Combine(Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify), "vantor");
}
