using Xunit.Abstractions;

namespace MAVRO.Game.Tests.Lives;

/// <summary>People who live with the game: they come and miss days, take what is new, run, buy, change their mind, close the window, and are killed now and then.</summary>
public sealed class LifeTests(ITestOutputHelper output) : IDisposable
{
    private static readonly DateTime _start = new(2027, 1, 4, 18, 0, 0);

    private readonly string _home = Directory.CreateTempSubdirectory("vantor-life-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public Task AFirstWeekKeepsItsPromises() => Live(7, Person.Average);

    [Fact, Trait("Length", "Long")]
    public Task AYearKeepsItsPromises() => Live(365, Person.All);

    /// <summary>Tells its days as it goes, and writes all of it into <c>HOME/diary.txt</c>: <c>dotnet MAVRO.Game.Tests.dll life HOME average 365 1</c>.</summary>
    internal static void Tell(string home, string name, int days, int seed)
    {
        using var diary = File.AppendText(Path.Combine(Directory.CreateDirectory(home).FullName, "diary.txt"));
        diary.AutoFlush = true;
        var life = new Biography(Array.Find(Person.All, person => person.Name == name)!, home, seed, line =>
        {
            diary.WriteLine(line);
            if (line.StartsWith("day ", StringComparison.Ordinal) || line.StartsWith("fault ", StringComparison.Ordinal)) Console.WriteLine($"{name} {line}");
        });
        life.Live(_start, days).GetAwaiter().GetResult();
        Console.WriteLine($"{name}: {days} days, {life.Visits} visits, {life.Kills} kills, {life.Faults.Count} faults");
        life.Faults.ForEach(Console.WriteLine);
    }

    private async Task Live(int days, params Person[] people)
    {
        var lives = people.Select((person, seed) =>
        {
            var home = Directory.CreateDirectory(Path.Combine(_home, person.Name)).FullName;
            return new Biography(person, home, seed, _ => { });
        }).ToList();
        await Task.WhenAll(lives.Select(life => Task.Run(() => life.Live(_start, days))));
        output.WriteLine($"{lives.Sum(life => life.Visits)} visits, {lives.Sum(life => life.Kills)} kills");
        Assert.Empty(lives.SelectMany(life => life.Faults));
    }
}
