/*
 * Sets up a stage with a flat ground and the real character, and lets tests put obstacles on it,
 * press keys and run on. Step is the heart of it: one frame of the stage, then the motor, then the
 * stumble state; RunTo repeats it and presses keys by place. What the motor reports is written as
 * words into Log, which Story joins for comparison. The events and variables are shared by all
 * tests, so the constructor sets what an earlier test may have left and Dispose removes each
 * listener.
 */
using System.Globalization;
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Engine.Input;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Blocks;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Runner;

/// <summary>The real character on a bare track of boxes, played frame by frame with the keys.</summary>
public sealed class RunnerGround : IDisposable
{
    /// <summary>
    /// One action for each listener that Note added, run by Dispose to take it off again.
    /// </summary>
    private readonly List<Action> _farewells = [];

    public RunnerGround(float runTime = 0)
    {
        VariableProvider.Instance.SetBool(BoolVariableId.RunPaused, false); // a test of the pause may have come before
        Layers.Connect(Stage);
        Stage.Join(FrameStep.Clock, () => VantorTime.Read(Stage.Clock));
        // The box is 10 high with its centre at -5, so the runner's feet are at height 0. Solid
        // gives the Environment layer, which is replaced here because this one is to be run on.
        Solid(new(0, -5, 0), new(60, 10, 200_000)).Layer = Layers.Ground;
        Character = GameContent.Library.Get<SceneObject>("runner/character").Copy().Get<CharacterInfo>()!;
        Note(EventProvider.Motor_JumpStarted, "jump");
        Note(EventProvider.Motor_Landed, "land");
        Note(EventProvider.Motor_RollStarted, "roll");
        Note(EventProvider.Motor_DiveStarted, "dive");
        Note(EventProvider.Motor_Stumble, "stumble");
        Note(EventProvider.Motor_Killed, "dead");
        // The listeners are in place before the character starts, so Log also catches what the
        // start itself causes. It is emptied at the end, and each test begins with an empty story.
        Character.Initialize(Vector3.Zero);
        Stage.RunFrame(0);
        Character.Stumble.InitializeStumble();
        Character.Stumble.ResetStumbleState(); // as if the first seconds were over
        Motor.StartMotor(runTime);
        Step();
        Log.Clear();
    }

    public Stage Stage { get; } = new();
    public CharacterInfo Character { get; }
    public CharacterMotor Motor => Character.Motor;
    public List<string> Log { get; } = [];
    /// <summary>
    /// The place the motor reports, which the tests use for all distances.
    /// </summary>
    public Vector3 At => Motor.WorldPlacerPosition;
    public string Story => string.Join(' ', Log);
    public bool IsUnhurt => !Log.Contains("dead") && !Log.Contains("stumble");

    /// <summary>A box on the track: its feet in the middle of the near side.</summary>
    public SceneObject Obstacle(string type, float x, float z, float width, float top, float depth, float under = 0)
    {
        var id = $"test/{type}";
        // One template serves each type of obstacle, since size and place are set on the copy. The
        // type also names the entity, so it has to exist under "entities/".
        if (!GameContent.Library.Has(id))
            GameContent.Library.Add(id, () => $"""<Object Layer="Environment"> <BoxCollider /> <EntityChildCollider EntityType="entities/{type}" /> </Object>""");
        // The collider is centred on its object, so the near side and the feet have to be turned
        // into a middle. With z 40, depth 5, top 28 and under 0 it lies at height 14 and at 42.5
        // along the track. A value for under leaves a gap below the box.
        var solid = GameContent.Library.Get<SceneObject>(id).Copy(position: new(x, (top + under) / 2, z + depth / 2));
        solid.Get<BoxCollider>()!.Size = new(width, top - under, depth);
        return solid;
    }

    /// <summary>A ramp as chunks have it, and trams behind it, or trams alone.</summary>
    public void Trams(float x, float z, int count, bool ramp)
    {
        if (ramp) GameContent.Library.Get<SceneObject>("track/things/ramp").Copy(position: new(x, 0, z - 45)).Get<Block>()!.Initialize(null);
        // Each tram is 45 long and starts where the one before it ends, so their roofs make one
        // surface. The ramp is placed 45 before the first.
        for (var i = 0; i < count; i++) Obstacle("train", x, z + 45 * i, 17.4f, 28, 45);
    }

    public SceneObject Solid(Vector3 center, Vector3 size)
    {
        var solid = new SceneObject("solid") { Layer = Layers.Environment };
        solid.Transform.Position = center;
        solid.Add<BoxCollider>().Size = size;
        return solid;
    }

    /// <summary>
    /// Sends the key going down and no release. It is only sent here, so a Step has to follow
    /// before the runner can act on it.
    /// </summary>
    public void Press(Key key) => Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));

    public void Step(float seconds = 1 / 60f)
    {
        Stage.RunFrame(seconds);
        Motor.UpdateMovement();
        Character.Stumble.UpdateStumbleState();
    }

    /// <summary>Runs on, pressing keys when the runner comes to their places: "30:Up 55:Down".</summary>
    public void RunTo(float z, string keys = "", float seconds = 1 / 60f)
    {
        var words = keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(order => order.Split(':'));
        var orders = new Queue<(float Z, Key Key)>(words.Select(order => (float.Parse(order[0], CultureInfo.InvariantCulture), Enum.Parse<Key>(order[1]))));
        // Ends at z, at his death, or after 3000 frames, which is 50 seconds at the usual step. A
        // caller who depends on the place has to check it.
        for (var frame = 0; At.Z < z && frame < 3000 && !Log.Contains("dead"); frame++)
        {
            while (orders.TryPeek(out var next) && At.Z >= next.Z) Press(orders.Dequeue().Key);
            Step(seconds);
        }
    }

    /// <summary>
    /// The listeners go first, so that nothing said while the scene is cleared gets into Log.
    /// </summary>
    public void Dispose()
    {
        _farewells.ForEach(leave => leave());
        Stage.Scene.Clear(); // the character leaves the event bus
        Stage.RunFrame(0);
        Stage.Dispose();
    }

    private void Note(VantorEvent told, string word)
    {
        // The delegate is kept in a variable because the same one has to be handed to
        // RemoveListener later.
        VantorDelegate note = () => Log.Add(word);
        told.AddListener(note);
        _farewells.Add(() => told.RemoveListener(note));
    }

    private void Note<T>(VantorEvent<T> told, string word)
    {
        VantorDataDelegate<T> note = _ => Log.Add(word);
        told.AddListener(note);
        _farewells.Add(() => told.RemoveListener(note));
    }
}
