namespace MAVRO.Game.Tests.Track.Humans;

/// <summary>What sets a beginner apart from a strong player.</summary>
/// <param name="Sight">How far ahead things are read, in units.</param>
/// <param name="Ahead">Seconds planned ahead.</param>
/// <param name="Pause">The shortest time between two gestures.</param>
/// <param name="Jitter">The spread of the moment of a gesture, in seconds.</param>
/// <param name="Slips">The share of the gestures that fail or go the wrong way.</param>
/// <param name="Lapses">Moments without attention, a minute.</param>
/// <param name="Greed">Gestures that a coin is worth.</param>
public sealed record Skill(string Name, float Sight, float Ahead, float Pause, float Jitter, float Slips, float Lapses, float Greed)
{
    /// <summary>On the first evening: reads little, presses late, and one gesture in eight goes wrong.</summary>
    public static readonly Skill Clumsy = new("clumsy", 200, 0.9f, 0.5f, 0.14f, 0.125f, 9f, 0);
    public static readonly Skill Beginner = new("beginner", 260, 1.3f, 0.45f, 0.08f, 0.05f, 5f, 0.02f);
    public static readonly Skill Average = new("average", 310, 1.7f, 0.35f, 0.06f, 0.025f, 3.5f, 0.06f);
    public static readonly Skill Strong = new("strong", 400, 2.2f, 0.25f, 0.035f, 0.007f, 1.5f, 0.12f);

    /// <summary>Never errs and never does more than the street asks for.</summary>
    public static readonly Skill Lazy = new("lazy", 400, 2.2f, 0.25f, 0, 0, 0, 0);

    /// <summary>Too busy with something else to play.</summary>
    public static readonly Skill Absent = new("absent", 0, 0, 0, 0, 0, 0, 0);
    public static readonly Skill[] All = [Clumsy, Beginner, Average, Strong, Lazy, Absent];

    public override string ToString() => Name;
}
