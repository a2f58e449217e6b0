/*
 * Splits a reference into branch and version, or keeps a hash of 40 hex digits whole, under the
 * default branch and the program's version. Equality and hashing then rest on branch and version
 * alone, not on the hash.
 */
using System.Text.RegularExpressions;
using MAVRO.Base.Logging;

namespace MAVRO.Backend.GameData;

/// <summary>Names a set of game data for people: by branch and version.</summary>
public sealed partial class GamedataReferenceIdentifier : IEquatable<GamedataReferenceIdentifier>
{
    public const string SHA1Pattern = "^[a-fA-F0-9]{40}$", DefaultBranch = "master";

    /// <param name="reference">A hash, or a branch and a version with a slash between.</param>
    /// <param name="version">Of the program.</param>
    public GamedataReferenceIdentifier(string? reference, string? version)
    {
        if (IsValid(reference))
        {
            (Branch, Version, Reference) = (DefaultBranch, version, reference);
            return;
        }
        // The last slash divides, so a/b/1.2 gives branch a/b and version 1.2. Without a slash the
        // index is -1, and the whole text becomes the version.
        var slash = reference?.LastIndexOf('/') ?? -1;
        Version = reference?[(slash + 1)..] ?? "";
        // Here the program's version only has to be non-empty; if it is not, or there is no slash,
        // Branch stays null.
        if (slash >= 0 && !string.IsNullOrEmpty(version)) Branch = reference![..slash];
        else EngineLog.Error($"The gamedata reference provided has a non-valid format {reference}. Unable to get the branch name");
    }

    public static GamedataReferenceIdentifier Empty => new("", "");

    public string? Branch { get; }
    public string? Version { get; }
    public string? Reference { get; }
    public string? Experiment => null;

    public static bool IsValidSHA1(string text) => SHA1().IsMatch(text);
    public static bool IsValid(string? text) => !string.IsNullOrEmpty(text) && IsValidSHA1(text);

    public bool Equals(GamedataReferenceIdentifier? other) => other != null && (Branch, Version) == (other.Branch, other.Version);
    public override bool Equals(object? other) => Equals(other as GamedataReferenceIdentifier);
    public override int GetHashCode() => HashCode.Combine(Branch, Version);
    /// <summary>
    /// Experiment is null and prints as nothing, so the text ends in a slash: master/1.2/.
    /// </summary>
    public override string ToString() => $"{Branch}/{Version}/{Experiment}";

    [GeneratedRegex(SHA1Pattern)]
    private static partial Regex SHA1();
}
