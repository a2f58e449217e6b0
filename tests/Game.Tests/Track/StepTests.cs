using MAVRO.Content;
using MAVRO.Game.Tests.Runner;

namespace MAVRO.Game.Tests.Track;

/// <summary>Stalls and water steps: low roofs that one jumps onto.</summary>
public sealed class StepTests
{
    private const float Front = 300, Long = 45, Top = 9.5f;

    /// <summary>At the first speed and at the last, whenever a hurdle could be jumped, too; and over to the next lane and back without leaving them.</summary>
    [Theory]
    [InlineData("stall")]
    [InlineData("water_step")]
    public void Whoever_jumps_runs_along_the_top(string name)
    {
        foreach (var runTime in (float[])[0, 180])
            for (var early = 0.16f; early < 0.56f; early += 0.04f)
            {
                using var ground = new RunnerGround(runTime);
                for (var i = 0; i < 32; i++)
                    GameContent.Library.Get<SceneObject>("track/things/" + name).Copy(position: new(20 * (i % 2), 0, Front + Long * (i / 2)));
                ground.Stage.RunFrame(0);
                var speed = ground.Motor.ForwardSpeedTarget;
                ground.RunTo(Front + 250, FormattableString.Invariant($"{Front - early * speed:0}:Up"));
                Assert.Equal(Top, ground.At.Y, 0.1f);
                ground.RunTo(Front + 400, FormattableString.Invariant($"{Front + 260}:Right"));
                Assert.Equal(Top, ground.At.Y, 0.1f);
                ground.RunTo(Front + 600, FormattableString.Invariant($"{Front + 410}:Left"));
                Assert.Equal(new(0, Top), new Vector2(ground.At.X, ground.At.Y), (a, b) => Vector2.Distance(a, b) < 0.1f);
                Assert.True(ground.IsUnhurt, $"{runTime} s, {early:0.00} s early: {ground.Story}");
            }
    }
}
