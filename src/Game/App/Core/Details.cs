using System.Reflection;

namespace MAVRO.App.Core;

/// <summary>Which build this is.</summary>
public sealed class Details
{
    private const int LettersOfCommit = 8;

    public static Details Instance { get; } = new();

    /// <summary>The beginning of its commit: by this a client manifest names a build. "local" for all that authors build for themselves, the version where there is no commit.</summary>
    public string BuildIdentifier { get; } =
        typeof(Details).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+') is [_, var build]
            ? build[..Math.Min(build.Length, LettersOfCommit)] : AppCore.Version;
}
