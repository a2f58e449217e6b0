/*
 * Watches how a runner on screen looks in response to keys, powers, death and turns, and how the
 * camera goes with it. The theories share one pattern: a string of steps is played, the run moves
 * on by a fixed time after each, and what is seen then is joined into a string and compared. The
 * other tests press keys or dispatch events themselves and read states, bones or camera positions
 * in between.
 */
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Effects;
using MAVRO.Runner.Powers;
using MAVRO.Track.Routes;

namespace MAVRO.Game.Tests.Presentation;

public sealed class RunLookTests : IDisposable
{
    private readonly RunOnScreen _run = new();

    public void Dispose() => _run.Dispose();

    /// <summary>Keys a third of a second apart, and what the runner is seen to do.</summary>
    [Theory]
    [InlineData("Up . . .", "Jump Fall Land Run")]
    [InlineData("Down . . Down", "Roll Roll Run Roll")]
    [InlineData("Down Left . . Down", "Roll Run Run Run Roll")] // a new lane ends the roll: who is low again must be seen to be
    [InlineData("Up Down . .", "Jump Roll Roll Run")]
    public void Keys_are_seen(string keys, string states)
    {
        var seen = new List<string>();
        foreach (var key in keys.Split(' '))
        {
            // A dot presses nothing and just lets the time pass. The state is read at the end of
            // the step, so "Up . . ." shows the jump at 0.3, 0.6, 0.9 and 1.2 seconds.
            if (key != ".") _run.Ground.Press(Enum.Parse<Key>(key));
            _run.Run(0.3f);
            seen.Add(_run.State);
        }
        Assert.Equal(states, string.Join(' ', seen));
    }

    /// <summary>Keys and powers half a second apart, and what is in the air round the runner after each.</summary>
    [Theory]
    [InlineData("Up . .", "|Dust Landing|Dust")]
    [InlineData("Down . .", "RollingDust|Dust RollingDust|Dust")]
    [InlineData("+Magnet -Magnet .", "Dust Magnet|Dust Magnet|Dust")] // the last rings run out
    [InlineData("+DefaultBoard -DefaultBoard", "|Dust")]
    public void Dust_rings_and_auras_come_and_go(string steps, string effects)
    {
        var running = _run.Ground.Character.SceneObject.GetBelow<RunningEffects>()!.SceneObject;
        // Takes only systems directly below the running effects, not those nested inside an
        // effect. Their order in the scene is the order of names in the expected text.
        var all = running.GetAllBelow<ParticleSystem>().FindAll(effect => effect.SceneObject.Parent == running);
        var seen = new List<string>();
        foreach (var step in steps.Split(' '))
        {
            // A sign switches a power on or off, and any other word but a dot is a key. Nothing
            // before a bar means no effect was playing, as in mid-jump.
            if (step[0] is '+' or '-')
                EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(Enum.Parse<PowerType>(step[1..]), step[0] == '+'));
            else if (step != ".") _run.Ground.Press(Enum.Parse<Key>(step));
            _run.Run(0.5f);
            seen.Add(string.Join(' ', all.Where(effect => effect.IsPlaying).Select(effect => effect.SceneObject.Name)));
        }
        Assert.Equal(effects, string.Join('|', seen));
    }

    /// <summary>Powers that begin and end, and how the runner moves after each.</summary>
    [Theory]
    [InlineData("+SpringShoes +DefaultBoard -DefaultBoard -SpringShoes", "SpringShoes|SpringShoes Hoverboard|SpringShoes|")]
    [InlineData("+DefaultBoard +fly -fly -DefaultBoard", "Hoverboard|Jetpack|Hoverboard|")]
    [InlineData("+SpringShoes +fly +DefaultBoard -fly", "SpringShoes|Jetpack|Jetpack|Hoverboard")]
    public void What_ends_gives_way_to_what_still_runs(string powers, string layers)
    {
        var seen = new List<string>();
        foreach (var power in powers.Split(' '))
        {
            var on = power[0] == '+';
            // "fly" isn't parsed as a power: flight is announced by the motor's own events. In the
            // last row the board comes during flight, so the layer stays Jetpack and turns to
            // Hoverboard only when the flight ends.
            if (power[1..] != "fly") EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(Enum.Parse<PowerType>(power[1..]), on));
            else (on ? EventProvider.Motor_FlightStarted : EventProvider.Motor_FlightFinished).DispatchEvent(FlightMode.Jetpack);
            _run.Run(0.8f);
            seen.Add(_run.Layers);
        }
        Assert.Equal(layers, string.Join('|', seen));
    }

    [Fact]
    public void Who_can_not_be_loaded_runs_as_a_silhouette()
    {
        _run.Look.EnableFallback = true;
        _run.Dress(RunLook.Default with { Character = "nobody" });
        Assert.Equal(AssetLoadingStatus.Done, _run.Look.LoadingStatus);
        _run.Ground.Press(Key.Up);
        _run.Run(0.3f);
        Assert.Equal("Jump", _run.State);
    }

    [Fact]
    public void Who_dies_in_a_roll_rolls_again_after_the_revive()
    {
        _run.Ground.Press(Key.Down);
        _run.Run(0.1f);
        // The train is put 12 ahead while the roll is still going on, and the following 1.4
        // seconds cover the crash and the catch.
        _run.Ground.Obstacle("train", 0, _run.Ground.At.Z + 12, 17, 28, 45);
        _run.Run(1.4f);
        Assert.Equal(("CrashFront", "GuardCatch"), (_run.State, _run.Layers));
        Assert.NotEqual(Quaternion.Identity, _run.Look.ModelGraphics.Transform.LocalRotation); // the warden shows whom she has

        EventProvider.State_PlayerStartedRevive.DispatchEvent();
        _run.Run(0.1f);
        // The roll is seen in the animation only: the look doesn't report rolling. The turn and
        // shift from the catch must be undone too, or the runner would go on askew.
        Assert.Equal(("Roll", "", false), (_run.State, _run.Layers, _run.Look.IsRolling));
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (_run.Look.ModelGraphics.Transform.LocalPosition, _run.Look.ModelGraphics.Transform.LocalRotation));
    }

    [Fact]
    public void The_runner_leans_into_a_turn_and_swings_back()
    {
        var root = _run.Look.ModelGraphics.SceneObject.GetAllBelow<Transform>(inactive: true).Find(bone => bone.SceneObject.Name == "Root_jnt")!;
        // Brings the angle into the range from -180 to 180, so that 350 reads as -10 and both
        // sides of upright can be compared.
        float Lean() => MathF.IEEERemainder(root.LocalAngles.Z, 360);
        _run.Ground.Press(Key.Right);
        _run.Run(0.2f);
        // Leans to one side at 0.2 seconds, has swung past upright to the other at 0.42, and a
        // second later stands within half a degree of zero.
        Assert.InRange(Lean(), -12, -3);
        _run.Run(0.22f);
        Assert.InRange(Lean(), 0.5f, 6);
        _run.Run(1);
        Assert.Equal(0, Lean(), 0.5f);
    }

    [Fact]
    public void The_camera_follows_the_living()
    {
        float Behind() => _run.Ground.At.Z - _run.Camera.Camera.Transform.Position.Z;
        _run.Run(1);
        var distance = Behind();
        Assert.InRange(distance, 36, 42);

        var height = _run.Camera.Camera.Transform.Position.Y;
        _run.Ground.Press(Key.Up);
        _run.Run(0.3f);
        // The camera ignores an ordinary jump: 0.3 seconds in, its height has changed by half a
        // unit at most.
        Assert.Equal(height, _run.Camera.Camera.Transform.Position.Y, 0.5f);

        // With the runner no longer alive, the camera must stop moving forward. The variable is
        // set through a static call, so it is put back at the end for whatever runs next.
        RunOnScreen.Set(BoolVariableId.IsAlive, false);
        var z = _run.Camera.Camera.Transform.Position.Z;
        _run.Run(0.3f);
        Assert.Equal(z, _run.Camera.Camera.Transform.Position.Z, 0.01f);
        RunOnScreen.Set(BoolVariableId.IsAlive, true);
    }

    [Fact]
    public void Every_leap_on_a_pogo_stick_takes_the_camera_up()
    {
        var ground = _run.Ground;
        // Once from the ground and once from a roof 60 high, since the camera's rise must be
        // counted from where the leap begins.
        foreach (var height in (float[])[0, 60])
        {
            var at = ground.At;
            // The block is centred at half its height, so its top is at 60 where the runner is put
            // down. It reaches from 50 behind to 250 ahead.
            if (height > 0) ground.Solid(new(0, height / 2, at.Z + 100), new(60, height, 300));
            ground.Motor.Teleport(at with { Y = height });
            // A second lets the camera settle on the new height before its start is measured.
            _run.Run(1);
            EventProvider.Pickups_PogoStick.DispatchEvent();
            ground.Motor.ForceCustomJump(ground.At.Z, ground.At.Y, new(KeyCurve.Parse("0:0 0.4:1 1:0.05", null), 110, 110, 400, 0.45f), false);
            var start = _run.Camera.Camera.Transform.Position.Y;
            for (var frame = 0; frame < 30; frame++)
            {
                _run.Run(1 / 60f);
                // Checked in each of 30 frames, half a second, so a brief dip of more than 1 or a
                // jump beyond 110 is caught as well as a wrong end.
                Assert.InRange(_run.Camera.Camera.Transform.Position.Y, start - 1, start + 110);
            }
            // Time to come down again before the power is switched off, so the next height begins
            // with a plain run.
            _run.Run(5);
            EventProvider.Powerup_PogoStickDisabled.DispatchEvent();
        }
    }
}
