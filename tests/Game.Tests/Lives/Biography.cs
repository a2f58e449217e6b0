/*
 * Plays a player's life by running the game as a child process again and again and judging what it
 * prints. Live moves from visit to visit, Play runs one process and may kill it, and Hear takes
 * each printed line and updates the records. Those records outlast the processes, so promises can
 * be checked from one start to the next. The printed lines also move the current time, which
 * decides when the next process begins. Broken promises are collected in Faults instead of being
 * thrown.
 */
using System.Diagnostics;
using System.Globalization;

namespace MAVRO.Game.Tests.Lives;

/// <summary>
/// The life of one player: start after start of the real program, on ordinary days. Now and then one is killed in the middle of a deed, and started again.
/// What was promised across starts is checked here: nothing owned is lost, nothing comes twice, and the game grows neither fat nor slow.
/// </summary>
internal sealed class Biography(Person person, string home, int seed, Action<string> tell)
{
    private const long LargestProfile = 2_000_000;
    /// <summary>
    /// Random.Next leaves out its upper bound: a kill comes after promise 1 to 39 and a delay of 0
    /// to 59 ms. The number of visits gets 1 added where it is drawn, so 12 can occur.
    /// </summary>
    private const int MostVisits = 12, MostPromises = 40, LongestDelay = 60, Settled = 5;

    private readonly Random _chance = new(seed);
    /// <summary>
    /// The states the player may rightly wake up with: the last one known to be saved and those
    /// told since.
    /// </summary>
    private readonly List<(int Number, string Line)> _estates = [];
    private readonly HashSet<string> _gone = [];
    private readonly List<double> _starts = [];
    private string _season = "", _post = "";
    private DateTime _now;
    /// <summary>
    /// Null while the streak can't be foretold: before the first evening, and after a start that
    /// didn't close properly.
    /// </summary>
    private (DateTime Day, int Length)? _streak;

    public List<string> Faults { get; } = [];
    public int Visits { get; private set; }
    public int Kills { get; private set; }

    /// <summary>The program's side of it.</summary>
    public static void Sit(string[] arguments)
    {
        // The order must match the arguments that Play puts together after the word "sitting".
        var (home, name, start, until) = (arguments[0], arguments[1], ParseTime(arguments[2]), ParseTime(arguments[3]));
        var (seed, visits) = (int.Parse(arguments[4], CultureInfo.InvariantCulture), int.Parse(arguments[5], CultureInfo.InvariantCulture));
        using var sitting = new Sitting(home, Array.Find(Person.All, person => person.Name == name)!, start, seed);
        sitting.Play(visits, until);
    }

    public async Task Live(DateTime from, int days)
    {
        var (end, until) = (from.AddDays(days), from.AddDays(days));
        for (_now = from; _now < end;)
        {
            // The time is noted first, because Play changes it through the lines it hears. One
            // start in five is given a promise to die at; int.MaxValue means none.
            var (before, wasKilled) = (_now, await Play(until, _chance.Next(5) == 0 ? _chance.Next(1, MostPromises) : int.MaxValue));
            var size = new DirectoryInfo(Path.Combine(home, "profile")).GetFiles().Sum(file => file.Length);
            tell($"weighs {size} bytes");
            if (size > LargestProfile) Faults.Add($"{_now:s} the profile has {size} bytes");
            // A program killed before it told the time leaves the clock where it was. Without this
            // step and the minute below, the life could stand still: from 09:00 it goes on at
            // 09:02.
            if (_now <= before) _now = before.AddMinutes(1);
            _now = wasKilled ? _now.AddMinutes(1) : person.NextVisit(_now, _chance);
        }
        // With at least 20 starts, each quarter compared below has 5 or more. Medians keep a
        // single odd start from deciding; 400 kB at first allows up to 500 at last.
        if (_starts.Count < Settled * 4) return;
        var (first, last) = (Median(_starts[..(_starts.Count / 4)]), Median(_starts[^(_starts.Count / 4)..]));
        tell($"a start made {first:0} kB at first, and {last:0} at last");
        if (last > first * 1.25) Faults.Add($"a start made {first:0} kB at first, and {last:0} at last");
    }

    /// <summary>
    /// For an even count this takes the upper of the two middle values. An empty list would throw,
    /// which the caller's minimum prevents.
    /// </summary>
    private static double Median(IEnumerable<double> times) => times.Order().ElementAt(times.Count() / 2);
    private static DateTime ParseTime(string time) => DateTime.Parse(time, CultureInfo.InvariantCulture);

    /// <param name="last">The promise after which it is killed: while the player buys, claims, or comes home from a run.</param>
    /// <returns>Whether it was.</returns>
    private async Task<bool> Play(DateTime until, int last)
    {
        string[] arguments =
        [
            typeof(Biography).Assembly.Location, "sitting", home, person.Name,
            $"{_now:s}", $"{until:s}", $"{_chance.Next()}", $"{_chance.Next(1, MostVisits + 1)}",
        ];
        using var game = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, Environment = { ["TZ"] = person.Zone } })!;
        var (isClosed, promises) = (false, 0);
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            // Only the first space splits, so the detail may hold spaces itself. A line of one
            // word gets an empty detail.
            var (what, detail) = line.Split(' ', 2) is [var word, var rest] ? (word, rest) : (line, "");
            isClosed |= what == "closed";
            if (what == "promise") promises++;
            // Equality makes the kill happen once, even if more promises are read afterwards. The
            // loop goes on until the output ends, since lines printed before death still tell
            // which states are allowed.
            if (what == "promise" && promises == last)
            {
                await Task.Delay(_chance.Next(LongestDelay));
                game.Kill();
            }
            Hear(what, detail);
        }
        await game.WaitForExitAsync();
        // A program that had closed before the kill struck counts as ended in good order.
        if (isClosed) return false;
        if (promises >= last) Kills++;
        else Faults.Add($"{_now:s} the program ended by itself");
        _streak = null; // what was told last may not have been saved
        return true;
    }

    private void Hear(string what, string detail)
    {
        switch (what)
        {
            case "fault": Faults.Add(detail); break;
            case "started": _starts.Add(double.Parse(detail.Split(' ')[0], CultureInfo.InvariantCulture)); break;
            case "wakes":
                // The list is empty before the first start, so there is nothing to compare then.
                if (_estates.Count > 0 && !_estates.Exists(estate => estate.Line == detail))
                    Faults.Add($"{_now:s} woke up with {detail}; had {string.Join(" / ", _estates.Select(estate => estate.Line).Distinct())}");
                _estates.Clear();
                // Number 0 lies below those of the new process, which counts its states from 1.
                _estates.Add((0, detail));
                break;
            case "owns":
                var split = detail.Split(' ', 2);
                _estates.Add((int.Parse(split[0], CultureInfo.InvariantCulture), split[1]));
                break;
            case "safe":
                var safe = int.Parse(detail, CultureInfo.InvariantCulture);
                // The saved state itself stays, and so do later ones, which may or may not have
                // reached the disk. With 0, 1, 2 and 3 in the list, "safe 2" leaves 2 and 3.
                _estates.RemoveAll(estate => estate.Number < safe);
                break;
            case "closed" when _estates.Count > 0: _estates.RemoveRange(0, _estates.Count - 1); break; // all of it is safe
            case "day": BeginDay(detail.Split(' ')); break;
            case "evening":
                _now = ParseTime(detail.Split(' ')[0]);
                _streak = (_now.Date, int.Parse(detail.Split(' ')[1], CultureInfo.InvariantCulture));
                break;
        }
        tell($"{what} {detail}");
    }

    /// <param name="told">The time, the season, the post and the streak of words.</param>
    private void BeginDay(string[] told)
    {
        Visits++;
        _now = ParseTime(told[0]);
        Change(ref _season, told[1]);
        Change(ref _post, told[2]);
        if (_streak is not { } streak) return;
        // A streak of 4 on Monday must still be 4 on Tuesday, but 0 on Wednesday, when a whole day
        // was missed.
        var expected = (_now.Date - streak.Day).Days > 1 ? 0 : streak.Length;
        if (told[3] != $"{expected}") Faults.Add($"{_now:s} the streak is {told[3]}, after {streak.Length} on {streak.Day:d}");
    }

    private void Change(ref string known, string id)
    {
        if (known == id) return;
        // Whatever is left behind may not return: A, none, A is a fault, while A, none, B is fine.
        // The "-" stands for no post and may come as often as it likes.
        _gone.Add(known);
        if (id != "-" && _gone.Contains(id)) Faults.Add($"{_now:s} {id} came back");
        known = id;
    }
}
