/*
 * Turns the words typed after the program's name into one immutable record. Parse starts from the
 * defaults and goes through the words from left to right. For each option it replaces the record
 * with a copy that has one property changed, so where an option is typed twice the last one
 * counts. Helpers turn text into numbers and sizes and check their ranges. Whatever they refuse
 * ends in a FormatException whose message is meant to be shown to the one who typed it.
 */
using System.Globalization;
using MAVRO.Base.Configuration;

namespace MAVRO.App.Launch;

/// <summary>What was typed after the name of the program.</summary>
public sealed record LaunchOptions
{
    /// <summary>
    /// Written by hand, apart from the switch in Parse: an option added, renamed or given another
    /// default there has to be changed here too, since the error for an unknown option sends people
    /// to this text.
    /// </summary>
    public const string Help = """
        Alone, it starts the game.

        Looking at one thing:
          --open ID                  opens one thing of content alone: slices/slice_pause, outfits/petra_glacier, track/hedges, models/tram.glb
          --picture FILE             writes what it shows as a PNG instead of opening a window
          --frames N                 a strip of N pictures, a twelfth of a second apart
          --after SECONDS            lets time pass before the first picture

        Playing by itself:
          --scenario NAME            close, again, run, buy, city, travel, advert, offers, soak, boards or characters; progress is kept apart from yours
          --results FILE             gets what was measured, as JSON
          --pictures DIR             gets a picture of each stage
          --runs N                   of a soak, 20 unless told
          --seed N                   of the city and of chance
          --fixed-clock              every frame lasts a sixtieth of a second, however long it took
          --undrawn                  plays without drawing: as fast as the game itself can

        Making the game:
          --check                    names what is wrong in content, with file and line
          --developer                F1 opens tools: a studio for couriers, missions, frame rates

        Always:
          --size WIDTHxHEIGHT        of the picture, 540x960 unless told, or of the window, which else is as tall as the screen or as it was left
          --language CODE            like de or pt-br
          --link ADDRESS             as if a link had led here: "vantor://gift?vantor_promo_code=BOSUN" brings what the code is worth
          --data DIR                 where progress is kept
          --offscreen                needs no display
        """;

    private const string OnlyForDevelopers =
        "--developer is for builds of those who make the game: ./play --developer, or dotnet run --project src/Game -- --developer.";

    public bool Check { get; private init; }
    public string? Open { get; private init; }
    public string? Picture { get; private init; }
    public int Frames { get; private init; } = 1;
    public float After { get; private init; } = 0.25f;
    /// <summary>
    /// Null when no size was typed, so that a picture and a window can each fall back on their own
    /// default.
    /// </summary>
    public (int Width, int Height)? Size { get; private init; }
    public string? Language { get; private init; }
    public string Link { get; private init; } = "";
    public string? Data { get; private init; }
    public bool Offscreen { get; private init; }
    public string? Scenario { get; private init; }
    public string? Results { get; private init; }
    public string? Pictures { get; private init; }
    public int Runs { get; private init; } = 20;
    /// <summary>
    /// Null means that none was typed. It is not the same as 0, which is a valid seed.
    /// </summary>
    public int? Seed { get; private init; }
    public bool FixedClock { get; private init; }
    public bool Undrawn { get; private init; }
    public bool Developer { get; private init; }
    public bool WantsHelp { get; private init; }

    /// <exception cref="FormatException">Says what is wrong, for the one who typed it.</exception>
    public static LaunchOptions Parse(string[] arguments)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            // Moves the loop's own index on to the next word, so the loop does not read the value
            // as an option afterwards. Call it just once for an option that takes a value, and not
            // at all for a plain switch. The word is taken as it stands, even if it begins with
            // dashes; a missing or empty one is refused.
            string Value() => ++i < arguments.Length && arguments[i].Length > 0 ? arguments[i] : throw new FormatException($"{name} needs a value after it.");
            // Only the matching arm runs, so only that arm moves the index. With "--frames 12
            // --check", Value moves i from 0 to 1 and Frames becomes 12; the loop then goes on to
            // 2 and sets Check.
            options = name switch
            {
                "--check" => options with { Check = true },
                "--open" => options with { Open = Value() },
                "--picture" => options with { Picture = Value() },
                "--frames" => options with { Frames = Number(name, Value(), 1, 60) },
                "--after" => options with { After = SecondsOf(Value()) },
                "--size" => options with { Size = SizeOf(Value()) },
                "--language" => options with { Language = Value() },
                "--link" => options with { Link = Value() },
                "--data" => options with { Data = Path.GetFullPath(Value()) },
                "--offscreen" => options with { Offscreen = true },
                "--scenario" => options with { Scenario = Value() },
                "--results" => options with { Results = Path.GetFullPath(Value()) },
                "--pictures" => options with { Pictures = Path.GetFullPath(Value()) },
                "--runs" => options with { Runs = Number(name, Value(), 1, 100_000) },
                "--seed" => options with { Seed = Number(name, Value(), 0, int.MaxValue) },
                "--fixed-clock" => options with { FixedClock = true },
                "--undrawn" => options with { Undrawn = true },
                "--developer" => DeveloperBuild.IsOn ? options with { Developer = true } : throw new FormatException(OnlyForDevelopers),
                "--help" or "-h" => options with { WantsHelp = true },
                _ => throw new FormatException($"There is no {name}. --help lists what there is."),
            };
        }
        // Checked after the loop, because --open may be typed before or after --picture.
        if (options is { Picture: not null, Open: null }) throw new FormatException("--picture shows what --open names, like --open slices/slice_pause.");
        return options;
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign whatever the system's language is.
    /// Both 0 and 600 are allowed; NaN fails the comparisons and is refused like any other bad
    /// text.
    /// </summary>
    private static float SecondsOf(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and <= 600
            ? seconds
            : throw new FormatException("--after needs seconds, like 1.5.");

    /// <summary>
    /// Only a small x parts the numbers: "540x960" gives 540 and 960, while "540X960" stays in one
    /// piece and is refused. In "x960" the first part is empty, which passes the count and is then
    /// refused by Number.
    /// </summary>
    private static (int, int) SizeOf(string text)
    {
        var parts = text.Split('x');
        if (parts.Length != 2) throw new FormatException($"--size needs two numbers like 540x960, not '{text}'.");
        return (Number("--size", parts[0], 16, 8192), Number("--size", parts[1], 16, 8192));
    }

    /// <summary>
    /// NumberStyles.None lets only digits through, so signs, spaces and separators are refused. A
    /// number too big for an int fails to parse and gets the same message as one out of range. Both
    /// limits are included: for --frames, 60 passes and 61 does not.
    /// </summary>
    private static int Number(string name, string text, int least, int most) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
            ? number
            : throw new FormatException($"{name}: '{text}' should be a whole number from {least} to {most}.");
}
