/*
 * Builds a UI root from inline markup and lets a test add views, navigate, touch and pass frames
 * by hand. The constructor puts a content library of its own in place of the shared one and clears
 * static state; Dispose gives the old library back and fails the test if a frame has reported an
 * error. Content has to be added before something that names it is opened. RecordingSlice writes
 * its steps into the static Calls, so two stages must not overlap.
 */
using System.Reflection;
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Game.Tests.UI;

/// <summary>A UI root with a few views, without a window.</summary>
public sealed class UIStage : IDisposable
{
    /// <summary>
    /// The old library is remembered here, before the constructor replaces it. The new one also
    /// knows this assembly, so that markup can name RecordingSlice.
    /// </summary>
    private readonly ContentLibrary _contentBefore = GameContent.Library, _content = new([.. GameContent.Code, typeof(UIStage).Assembly]);

    public UIStage()
    {
        Calls.Clear();
        RecordingSlice.FailsAt = "";
        typeof(Clickable).GetField("_lastClick", BindingFlags.NonPublic | BindingFlags.Static)!.SetValue(null, (0L, 0f)); // the last click of another test
        GameContent.AddFonts(Stage); // the machine may have none
        GameContent.Library = _content;
        Stage.Part<Screen>().Resize(1080, 1920);
        Stage.Join(FrameStep.Clock, () => VantorTime.Read(Stage.Clock));
        Stage.Join(FrameStep.Posted, AssetManager.Instance.Update);
        // Errors within a frame are collected instead of thrown, so the frames go on, and a test
        // can look at them or leave them to Dispose.
        Stage.Failed = (owner, e) => Failures.Add($"{owner}: {e}");
        Add("root", """
            <Object>
              <UIManager NavigationManager="#Navigation" InteractionBlocker="#Blocker" Schemas="#" /> <UIColorSchemaProvider />
              <Object Name="Navigation"> <NavigationManager SliceManager="#Slices" InstantTransition="instant" InteractionBlocker="#Blocker" /> </Object>
              <Object Name="Slices"> <SliceManager SliceRoot="#Slices" ViewBackground="#Shade" /> </Object>
              <Object Name="Shade"> <ViewBackgroundController PopupBackground="#Dim" />
                <Object Name="Dim" Active="false"> <BaseViewBackground Cameras="#ShadeEye" Root="#Dim" /> <Object Name="ShadeEye"> <Camera Orthographic="true" /> </Object> </Object>
              </Object>
              <Object Name="Busy"> <ThinkingOverlay MainLayer="#Layer" Background="#Ground" ThinkingSprite="#Spinner" />
                <Object Name="Layer" Active="false"> <Rect Name="Ground"> <Image /> </Rect> <Rect Name="Spinner"> <Image /> </Rect> </Object>
              </Object>
              <Rect Name="Top"> <Canvas /> <Rect Name="Blocker"> <InteractionBlocker /> <Image Color="#00000000" /> </Rect> </Rect>
            </Object>
            """);
        Add("instant", "<InstantTransitionConfig />");
        Add("scale", """<ScaleTransitionConfig ScaleTime="0.3" AlphaTime="0.5" />""");
        // The root names the instant transition, so it is copied only after that has been added.
        _content.Get<SceneObject>("root").Copy();
    }

    /// <summary>
    /// Static because the slices are made from markup and hold no reference to the stage that a
    /// test has built.
    /// </summary>
    public static List<string> Calls { get; } = [];

    public Stage Stage { get; } = new();
    public List<string> Failures { get; } = [];
    public NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    /// <summary>
    /// A slice called home at depth 0 reads home@0, in the order in which the slices are active.
    /// </summary>
    public IEnumerable<string> Shown => Navigation.SliceManager.ActiveSlices.Select(slice => $"{slice.SliceName}@{slice.GetRenderingDepth()}");

    public void Add(string id, string xml) => _content.Add(id, () => xml);

    public T Load<T>(string id) where T : EngineObject => _content.Get<T>(id);

    /// <summary>A view with a screen of the same name, of as many cameras as wanted.</summary>
    public void AddView(string id, string fields = "", string? slice = null, int cameras = 1)
    {
        slice ??= id;
        var eyes = Enumerable.Range(0, cameras).ToList();
        // Two cameras give the list #Eye0, #Eye1 and an object for each. The canvas always uses
        // #Eye0, so at least one camera is needed.
        Add("slices/slice_" + slice, $"""
            <Object> <RecordingSlice SliceName="{slice}" CameraList="{string.Join(", ", eyes.Select(i => $"#Eye{i}"))}" AnimationTargets="#" />
              <AnimationTargets DefaultPanel="#Panel" AllTargets="#Panel" />
              {string.Concat(eyes.Select(i => $"""<Object Name="Eye{i}"> <Camera Orthographic="true" /> </Object>"""))}
              <Rect Name="Canvas"> <Canvas Camera="#Eye0" /> <Rect Name="Panel"> <AlphaPropagator /> <NormalizedPositionPropagator Members="#Panel" /> <NormalizedPositionController /> </Rect> </Rect>
            </Object>
            """);
        // The fields are put into the element as they are, so they must be written as attributes.
        Add("views/" + id, $"""<ViewConfig Name="{id}" Slice="slices/slice_{slice}" {fields} />""");
    }

    /// <summary>Puts something on a canvas of its own, in front of all views.</summary>
    public SceneObject Show(string xml)
    {
        Add("shown", $"""<Rect> <Canvas Order="1" /> {xml} </Rect>""");
        var shown = _content.Get<SceneObject>("shown").Copy();
        Run(20); // clicks count only some frames after the start
        return shown;
    }

    /// <summary>
    /// Inactive objects are searched too, for parts of the root such as Dim and Layer start
    /// inactive.
    /// </summary>
    public T Get<T>() where T : class => Stage.Root.GetBelow<T>(inactive: true)!;

    /// <summary>
    /// Navigation is only queued, so frames must pass before the view is there. A test with a
    /// longer transition asks for more than the five.
    /// </summary>
    public void Open(string id, StateInfo? info = null, int frames = 5)
    {
        Navigation.QueueNavigation(id, info);
        Run(frames);
    }

    public void Run(int frames = 1)
    {
        for (var i = 0; i < frames; i++) Stage.RunFrame(1 / 60f);
    }

    /// <summary>
    /// A frame follows each event, so the press of a click is handled before its release is sent.
    /// </summary>
    public void Touch(PointerPhase phase, float x, float y)
    {
        Stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(x, y), 0));
        Run();
    }

    public void Click(float x, float y)
    {
        Touch(PointerPhase.Down, x, y);
        Touch(PointerPhase.Up, x, y);
    }

    /// <summary>
    /// The stage goes first, while its own library is still in place. The assertion comes last, so
    /// that the old library is back even when it fails.
    /// </summary>
    public void Dispose()
    {
        Stage.Dispose();
        GameContent.Library = _contentBefore;
        Assert.Empty(Failures);
    }
}

/// <summary>Writes down the steps of its life.</summary>
public sealed class RecordingSlice : Slice
{
    /// <summary>"home show": there it throws.</summary>
    public static string FailsAt { get; set; } = "";

    public override void Initialize() => Note("initialize");
    /// <summary>
    /// The base class works first here, so the step is noted only if that succeeded.
    /// </summary>
    public override void PrepareShow() { base.PrepareShow(); Note("prepare"); }
    public override void Show() => Note("show");
    public override void UpdateContext() => Note("context");
    public override void ViewFullyShown() { base.ViewFullyShown(); Note("fully shown"); }
    public override void PrepareHide() => Note("prepare hide");
    public override void Hide() { base.Hide(); Note("hide"); }
    public override void Cleanup() => Note("cleanup");

    /// <summary>
    /// The step is written down before it may throw, so a failing step is also found in Calls.
    /// </summary>
    private void Note(string step)
    {
        UIStage.Calls.Add($"{SliceName} {step}");
        if (UIStage.Calls[^1] == FailsAt) throw new InvalidOperationException(FailsAt);
    }
}
