/*
 * Checks when mutators change the rules of a run and when they let go of them. Each test adds
 * mutators to a controller, starts a run by sending the event, and compares speed, gravity and
 * jump height of a real motor with the usual ones. xUnit makes a new instance for each test, so
 * the constructor registers the cast and two templates every time, and Dispose takes the rules and
 * the cast back.
 */
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Events;
using MAVRO.Game.Tests.Runner;
using MAVRO.Track.Mutators;

namespace MAVRO.Game.Tests.Track;

public sealed class MutatorTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    private readonly MutatorController _mutators = new();
    /// <summary>
    /// What Register returned; Dispose needs it to take the cast out of the provider, which
    /// outlives the test.
    /// </summary>
    private readonly int _cast;

    public MutatorTests()
    {
        _cast = SystemProvider.Instance.Register(new Cast(_ground.Character));
        var templates = new[]
        {
            new MutatorTemplate { ID = "fast", MutatorKind = MutatorKind.Speed, MutatorSettings = JsonDict.Deserialize("""{ "minSpeed": 40, "maxSpeed": 20, "rampUpTime": 2 }""") },
            new MutatorTemplate { ID = "light", MutatorKind = MutatorKind.Gravity, MutatorSettings = JsonDict.Deserialize("""{ "gravityMultiplier": 0.5, "jumpHeightMultiplier": 2 }""") },
        };
        TypedKeyReferences.CreateEntry<MutatorTemplate>().Register(() => templates.ToDictionary(template => template.ID));
    }

    public void Dispose()
    {
        _mutators.RemoveAllMutators();
        _ground.Dispose();
        SystemProvider.Instance.Unregister(_cast);
    }

    /// <summary>
    /// Read from the motor at each call, so a value kept earlier can be compared with the present
    /// one.
    /// </summary>
    private (float Speed, float Gravity, float Jump) Now => (_ground.Motor.Abilities.MinSpeed, _ground.Motor.Abilities.Gravity, _ground.Motor.Abilities.JumpHeight);

    [Fact]
    public void Rules_change_with_the_next_run_and_end_with_the_scene()
    {
        var usual = Now;
        // The override takes the place of the template's 2 seconds, so the whole 40 is there as
        // soon as the run starts.
        _mutators.AddStaticMutator(new() { TemplateId = "fast", Overrides = JsonDict.Deserialize("""{ "rampUpTime": 0 }""") });
        _mutators.AddStaticMutator(new() { TemplateId = "light" });
        // No template has this ID: the entry must neither throw nor disturb the other two.
        _mutators.AddStaticMutator(new() { TemplateId = "unheard of" });
        _mutators.EnableAllStatic();
        Assert.Equal(usual, Now);

        EventProvider.State_GameStartedRun.DispatchEvent();
        Assert.Equal((usual.Speed + 40, usual.Gravity * 0.5f, usual.Jump * 2), Now);
        _mutators.RemoveAllMutators();
        Assert.Equal(usual, Now);
    }

    [Fact]
    public void An_event_that_is_over_before_the_run_changes_nothing()
    {
        var usual = Now;
        _mutators.AddLiveEventMutator(new() { TemplateId = "light" }).Enable();
        _mutators.CleanLiveEvents();
        EventProvider.State_GameStartedRun.DispatchEvent();
        Assert.Equal(usual, Now);
    }

    [Fact]
    public void The_same_entry_again_replaces_its_mutator()
    {
        var entry = new MutatorData { TemplateId = "light" };
        for (var i = 0; i < 2; i++)
        {
            _mutators.AddStaticMutator(entry).Enable();
            EventProvider.State_GameStartedRun.DispatchEvent();
        }
        // Gravity is halved once, from -240 to -120; if both mutators counted it would be -60.
        Assert.Equal(-120, Now.Gravity, 0.1f);
    }
}
