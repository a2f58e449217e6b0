namespace MAVRO.Pilot;

/// <summary>Plays by the orders it is given, in a folder that keeps the progress.</summary>
public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is not [var home, var script])
        {
            Console.WriteLine(PilotedGame.Help);
            return;
        }
        using var game = new PilotedGame(home);
        game.Play(script);
    }
}
