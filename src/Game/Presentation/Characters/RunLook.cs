namespace MAVRO.Presentation.Characters;

/// <summary>Who runs, in what, and on which board.</summary>
public readonly record struct RunLook(string Character, string Outfit, string Board, string[] Upgrades)
{
    /// <summary>Juno, as she comes.</summary>
    public static RunLook Default { get; } = new("pellor", "default", "default", []);
}
