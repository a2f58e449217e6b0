/*
 * Writes pictures and sounds of the running game to files. Each order advances the stage by frames
 * of fixed length, so what is captured follows game time and not how long the writing takes. Strip
 * takes pictures at even intervals of frames, Ride at even distances while a scripted player runs,
 * and Record gathers sound while powers are granted by order. All of them work on the same stage,
 * so each goes on from where the last one left the game.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Window;

namespace MAVRO.Pilot;

/// <summary>Orders for pictures and sounds.</summary>
public sealed partial class PilotedGame
{
    private bool DoPictures(string[] order)
    {
        switch (order[0])
        {
            case "picture": Snapshot.Write(Snapshot.Take(_game.Stage), order[1]); break;
            case "strip": Strip(order[1]); break;
            case "ride": Ride(order[1].Split(' ')); break;
            case "moves":
                if (order[1].Split(' ') is not [var file, var seconds]) throw new ArgumentException("moves FILE SECONDS");
                // RunFrames is handed over so that the sheet itself can move the game on between
                // its pictures.
                new MoveSheet(_game.Stage).Write(file, Number(seconds), RunFrames);
                break;
            case "listen": _game.Stage.Join(FrameStep.Layout, new Ear(_game.Stage).Listen); break; // from now on
            case "sound": Record(order[1].Split(' ')); break;
            default: return false;
        }
        return true;
    }

    private void RunFrames(int count)
    {
        for (; count > 0; count--) _game.Stage.RunFrame(FrameTime);
    }

    /// <summary>Twelve pictures a second: <c>strip FOLDER/NAME SECONDS</c> writes NAME-00.png and so on. A third number says how many frames lie between them.</summary>
    private void Strip(string order)
    {
        var parts = order.Split(' ');
        // Five frames at 60 a second make the twelve pictures. Two seconds give 2 * 60 / 5 = 24,
        // numbered 00 to 23; with a step of 3 there are 40.
        var step = parts.Length > 2 ? Whole(parts[2]) : 5;
        for (var i = 0; i < Number(parts[1]) * 60 / step; i++)
        {
            Snapshot.Write(Snapshot.Take(_game.Stage), $"{parts[0]}-{i:00}.png");
            RunFrames(step);
        }
    }

    /// <summary><c>sound FILE SECONDS</c>: the run plays itself with every power in turn, crashes and goes on.</summary>
    private void Record(string[] order)
    {
        string[] powers = ["powers/magnet#Level0", "powers/spring_shoes#Level0", "powers/double_score#Level0", "powers/jetpack#Level0"];
        var recorder = new Recorder(_game.Stage);
        for (var frame = 0; frame < 60 * Whole(order[1]); frame++)
        {
            // The first power comes at frame 300 and another every 600 frames, at 900, 1500 and
            // 2100. At 2700 the list begins again.
            if (frame % 600 == 300) Do(["grant", powers[frame / 600 % powers.Length]]);
            if (frame % 60 == 0 && CurrentView == "ui_run_revive_view") Tap("Keys");
            recorder.Pass();
        }
        recorder.Write(order[0]);
        Console.WriteLine($"heard {string.Join(' ', recorder.Clips)}");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"sound peak {recorder.Peak:0.000}, crowded {recorder.Crowded:0.00000}"));
    }

    /// <summary>Runs by itself and can't be hurt: <c>ride FOLDER/NAME 200 10000</c> takes a picture every 200 units, for 10,000 units.</summary>
    private void Ride(string[] order)
    {
        var (character, player) = (Courier, new ScriptedPlayer(_game.Stage, Courier.Motor, Input.Press));
        // The owner given here has to be the same one that is removed at the end, or the courier
        // would stay invincible.
        character.Stumble.AddInvincibilityOwner(this);
        var (step, way, taken, last, still) = (int.Parse(order[1]), int.Parse(order[2]), 0, 0f, 0);
        // The loop sets last after its body, so inside the body it still holds the distance from
        // before the frame just run.
        for (var run = AppManagers.CoreRunner.RunSessionData; run.Distance < way; last = run.Distance)
        {
            player.Look(FrameTime);
            _game.Stage.RunFrame(FrameTime);
            // The first picture is due at 0, then one at each multiple of the step. From the start
            // of a run, 200 and 10000 give 51 pictures, 00 to 50, as the frame that reaches the
            // end is still looked at.
            if (run.Distance >= taken * step)
            {
                Snapshot.Write(Snapshot.Take(_game.Stage), $"{order[0]}-{taken:00}.png");
                taken++;
            }
            // Counts frames in a row without any gain in distance. More than 600 of them, ten
            // seconds at 60 a second, are taken to mean that the run has ended.
            still = run.Distance == last ? still + 1 : 0;
            if (still > 600) throw new InvalidOperationException($"The run is over after {last:0} units: nobody rides on.");
            // Invincibility doesn't carry the courier through an obstacle, so one that is stuck is
            // lifted 15 units and can run on above it. In flight it is left alone.
            if (run.Distance == last && !character.Motor.IsFlying) // over what it ran into
                character.Motor.Teleport(character.Motor.WorldPlacerPosition + new Vector3(0, 15, 0));
        }
        character.Stumble.RemoveInvincibilityOwner(this);
    }
}
