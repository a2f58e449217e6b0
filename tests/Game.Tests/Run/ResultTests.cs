/*
 * Plays the end-of-run screen frame by frame on a simulated clock and reads the digits off its
 * labels. The constructor ties VantorTime to the stage's clock step, so the loop of RunFrame calls
 * decides how far the counting has come.
 */
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Engine.Text;
using MAVRO.Run.Results;

namespace MAVRO.Game.Tests.Run;

public sealed class ResultTests : IDisposable
{
    private readonly Stage _stage = new();

    public ResultTests() => _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));

    public void Dispose() => _stage.Dispose();

    /// <summary>What is shown of score and coins after some seconds.</summary>
    [Theory]
    [InlineData(0.1f, "0 0")]
    [InlineData(2.2f, "12345 0")]
    [InlineData(5, "12345 250")]
    public void Score_and_coins_are_counted_up_one_after_the_other(float seconds, string shown)
    {
        Player.Begin();
        var run = Player.Runs.RunSessionData;
        run.AddCoins(250);
        run.AddPoints(12345);
        // Freezes the score before the sequence reads it; a multiplier of 1 leaves 12345 as it is.
        run.SetEndGameScore(1);
        var screen = GameContent.Library.Get<SceneObject>("slices/slice_end_run").Copy();
        var sequence = screen.GetBelow<EndRunSequence>()!;
        sequence.Init();
        sequence.StartSequence();
        for (var time = 0f; time < seconds; time += 1 / 60f) _stage.RunFrame(1 / 60f);
        // Keeping digits alone makes 12,345 and 12.345 both read 12345.
        string Text(string name) => string.Concat(screen.GetAllBelow<Label>().Find(label => label.SceneObject.Name == name)!.Text.Where(char.IsDigit)); // whatever the language
        Assert.Equal(shown, $"{Text("Score")} {Text("Count")}");
    }
}
