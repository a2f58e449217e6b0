using MAVRO.App.Bootstrap;
using MAVRO.App.Scenes;

namespace MAVRO.DevTools.Runs;

/// <summary>Lets the start of any scene but the street fail: put it into a start-up tree to see what the player gets to see.</summary>
public sealed class DEBUG_BootstrapCrashStep(Scene scene) : LoggedBootstrapExecuteable
{
    public override string Name => "CrashStep";
    protected override Task DoExecute() => scene == Scene.MainRunner ? Task.CompletedTask : Task.FromException(new InvalidOperationException("Forced crash step"));
}

/// <summary>Holds a start-up tree up.</summary>
/// <param name="delay">In milliseconds.</param>
public sealed class DEBUG_BootstrapDelayStep(int delay) : LoggedBootstrapExecuteable
{
    public override string Name => "DelayStep";
    protected override Task DoExecute() => Task.Delay(delay);
}
