/*
 * Puts a dressed and animated character on a test track with the gameplay camera behind it, so
 * that tests can pass time and ask what shows. The constructor registers the cast, readies the
 * camera, dresses the character and sets it running; Dispose takes the switches and the system
 * back. Between the two, tests call Run to move the track and the camera, then read State and
 * Layers from the animator of the model now worn.
 */
using MAVRO.App.Scenes;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Animation;
using MAVRO.Events.Variables;
using MAVRO.Game.Tests.Runner;
using MAVRO.Presentation.Cameras;
using MAVRO.Presentation.Characters;

namespace MAVRO.Game.Tests.Presentation;

/// <summary>The real character in its real clothes on a bare track, with the camera behind it.</summary>
public sealed class RunOnScreen : IDisposable
{
    private readonly int _system;

    public RunOnScreen()
    {
        _system = SystemProvider.Instance.Register(new Cast(Ground.Character));
        foreach (var id in GameContent.Library.Ids.Where(id => id.StartsWith("cameras/", StringComparison.Ordinal)))
            (GameContent.Library.Get<EngineObject>(id) as CameraModifier)?.Initialize();
        Camera = GameContent.Library.Get<CameraController>("cameras/run_camera").Copy();
        Camera.Initialize(Ground.Character);
        Dress(RunLook.Default); // whatever player other tests left behind
        Set(BoolVariableId.IsInPlayState, true);
        Set(BoolVariableId.CameraGameplay, true);
        Animator.SetTrigger("ForceRun");
        // Twelve steps, in which the animator can take up the trigger before a test looks.
        Run(0.2f);
    }

    public RunnerGround Ground { get; } = new();
    public CameraController Camera { get; }
    public CharacterGraphicsController Look => Ground.Character.Graphics;
    public Animator Animator => Look.ModelGraphics.Animator;
    /// <summary>
    /// Variants count as one state: JumpTucked reads as Jump, and Slide as Roll.
    /// </summary>
    public string State => Animator.GetState()!.Value.Name.Replace("JumpTucked", "Jump").Replace("Slide", "Roll");

    /// <summary>The layers that show, by name; without the first and the magnet's hand, which always do.</summary>
    public string Layers
    {
        get
        {
            var shown = Enumerable.Range(1, Animator.LayerCount - 1).Where(layer => Animator.GetLayerWeight(layer) > 0.5f);
            return string.Join(' ', shown.Select(Animator.LayerName).Except(["MagnetHand"]));
        }
    }

    public static void Set(BoolVariableId id, bool value) => VariableProvider.Instance.SetBool(id, value);

    public void Dress(RunLook look)
    {
        Look.ReloadCharacter(look);
        // No game loop runs while a test waits, so the stage and the asset manager are driven by
        // hand until the status is no longer Loading.
        while (Look.LoadingStatus == AssetLoadingStatus.Loading)
        {
            Ground.Stage.RunFrame(1 / 60f);
            AssetManager.Instance.Update();
            Thread.Sleep(1); // files take their own time
        }
    }

    public void Run(float seconds)
    {
        // Counts in sixtieths, so 0.2 gives twelve steps. What rounding leaves over is below 0.001
        // and adds no thirteenth.
        for (var left = seconds; left > 0.001f; left -= 1 / 60f)
        {
            Ground.Step();
            Camera.UpdateGameplay();
        }
    }

    public void Dispose()
    {
        // Switches and systems are shared by the whole process and would reach the next test.
        Set(BoolVariableId.IsInPlayState, false);
        Set(BoolVariableId.CameraGameplay, false);
        SystemProvider.Instance.Unregister(_system);
        Ground.Dispose();
    }
}
