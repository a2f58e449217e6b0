/*
 * Runs the character past a trigger built from the markup of each case and compares how often
 * entering and leaving were told. The trigger writes into the ground's own log, so its words stand
 * in order with those of the motor. Between the first pass and an optional second one the trigger
 * may be switched off and on again.
 */
using MAVRO.Content;
using MAVRO.Runner.Triggers;

namespace MAVRO.Game.Tests.Runner;

public sealed class TriggerTests
{
    /// <summary>A trigger 100 ahead in the runner's lane. He passes it, and again when told "back".</summary>
    [Theory]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" />""", "", "enter exit")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" />""", "back", "enter exit")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" TriggerOnce="false" />""", "back", "enter exit enter exit")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" />""", "renew back", "enter exit enter exit")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" />""", "inside", "enter")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" ForceComplete="true" />""", "inside", "enter exit")]
    [InlineData("""<CharacterTrigger ColliderType="LowCell" DetectCollisions="false" />""", "", "")]
    [InlineData("""<ProximityTrigger Distance="60" />""", "", "enter")]
    public void Passing_is_noticed_as_often_as_asked(string component, string happens, string expected)
    {
        using var ground = new RunnerGround();
        // The markup itself is the id, so cases with the same component share a template.
        var id = $"test/{component}";
        if (!GameContent.Library.Has(id)) GameContent.Library.Add(id, () => $"<Object> {component} </Object>");
        var trigger = GameContent.Library.Get<SceneObject>(id).Copy(position: new(0, 0, 100));
        trigger.Get<TriggerBase>()!.OnCharacterEnter += _ => ground.Log.Add("enter");
        trigger.Get<TriggerBase>()!.OnCharacterExit += _ => ground.Log.Add("exit");

        // At 105 he is still inside the trigger, at 150 well past it.
        ground.RunTo(happens == "inside" ? 105 : 150);
        ground.Step();
        // Switching off has two uses. After a full pass it makes a trigger that fires once ready
        // for another; while he is inside it shows that "exit" is told only with ForceComplete.
        if (happens.Contains("inside") || happens.Contains("renew")) trigger.Active = false;
        trigger.Active = true;
        if (happens.Contains("back"))
        {
            ground.Motor.Teleport(Vector3.Zero);
            ground.RunTo(150);
            ground.Step();
        }
        // Landings are also in the log but are not the subject here, so their word is taken out.
        Assert.Equal(expected, ground.Story.Replace("land", "").Trim());
    }
}
