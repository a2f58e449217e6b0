namespace MAVRO;

/// <summary>A test that needs other programs. Where one is missing it is skipped, and says so.</summary>
internal sealed class FactWithAttribute : FactAttribute
{
    public FactWithAttribute(params string[] programs) => Skip = Programs.TellMissing(programs);
}

/// <inheritdoc cref="FactWithAttribute"/>
internal sealed class TheoryWithAttribute : TheoryAttribute
{
    public TheoryWithAttribute(params string[] programs) => Skip = Programs.TellMissing(programs);
}

internal static class Programs
{
    public static string? TellMissing(params string[] programs) => Array.Find(programs, program => !IsHere(program)) is { } missing ? $"This machine has no {missing}." : null;

    private static bool IsHere(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, OperatingSystem.IsWindows() ? program + ".exe" : program)));
}
