using MAVRO.Engine.Animation;

namespace MAVRO.Engine.Tests.Animation;

/// <summary>A stage with a small graph: every state's clip holds the gauge at a number of its own, so that the gauge shows who plays and how much.</summary>
public sealed class Workbench : IDisposable
{
    public const string Graph = """
        <AnimatorGraph Triggers="Jump, Roll, Trip" Bools="Falling" Ints="Side" Floats="Pace=1, Mood">
          <Layers>
            <AnimatorLayer Name="Base">
              <States>
                <AnimatorState Name="Run" Clips="clips#Run" Loops="true" SpeedBy="Pace" />
                <AnimatorState Name="Jump" Clips="clips#Jump" />
                <AnimatorState Name="Fall" Clips="clips#Fall"> <Behaviours> <StateLog /> </Behaviours> </AnimatorState>
                <AnimatorState Name="Roll" Clips="clips#Roll"> <Behaviours> <StateLog /> </Behaviours> </AnimatorState>
                <AnimatorState Name="Idle" Clips="clips#Fall, clips#Roll, clips#Tired" By="Mood" Places="0, 1, 3" />
                <AnimatorMachine Name="Trip">
                  <Behaviours> <StateLog /> </Behaviours>
                  <States>
                    <AnimatorState Name="TripLeft" />
                    <AnimatorState Name="TripRight"> <Behaviours> <StateLog Then="Run" /> </Behaviours> </AnimatorState>
                  </States>
                  <Transitions> <AnimatorTransition From="Entry" To="TripRight" When="Side = 1" /> </Transitions>
                </AnimatorMachine>
              </States>
              <Transitions>
                <AnimatorTransition To="Roll" When="Roll" />
                <AnimatorTransition To="Trip" When="Trip" />
                <AnimatorTransition From="Run" To="Jump" When="Jump, !Falling" Fade="0.4" />
                <AnimatorTransition From="Jump, Run" To="Fall" When="Falling" />
                <AnimatorTransition From="Fall" To="Run" When="!Falling" />
                <AnimatorTransition From="Roll, Trip" To="Run" At="0.5" />
              </Transitions>
            </AnimatorLayer>
            <AnimatorLayer Name="Arms" Mask="arm">
              <States> <AnimatorState Name="Wave" Clips="clips#Wave" /> </States>
            </AnimatorLayer>
          </Layers>
        </AnimatorGraph>
        """;

    private const string Clips = """
        <ClipBox>
          <Clips>
            <AnimationClip Name="Run" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:10" /> </Tracks> <Events> <ClipEvent At="0.5" Call="Ring" /> </Events> </AnimationClip>
            <AnimationClip Name="Jump" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:20" /> </Tracks> </AnimationClip>
            <AnimationClip Name="Fall" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:30" /> </Tracks> </AnimationClip>
            <AnimationClip Name="Roll" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:40" /> </Tracks> </AnimationClip>
            <AnimationClip Name="Tired" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:60" /> </Tracks> </AnimationClip>
            <AnimationClip Name="Wave" Length="1"> <Tracks> <ClipTrack Of="Value" Keys="0:90" /> <ClipTrack Of="arm.Position" Keys="0: 0 8 0" /> </Tracks> </AnimationClip>
          </Clips>
        </ClipBox>
        """;

    public Workbench()
    {
        StateLog.Log.Clear();
        Stage.Failed = (_, e) => Failures.Add(e.Message);
        Content.Add("clips", () => Clips);
        Content.Add("graph", () => Graph);
    }

    public Stage Stage { get; } = new();
    public ContentLibrary Content { get; } = new(typeof(Workbench).Assembly);
    public List<string> Failures { get; } = [];

    public void Dispose() => Stage.Dispose();

    public Gauge Make(string components, string id = "thing")
    {
        Content.Add(id, () => $"<Object> <Gauge /> {components} <Object Name='arm' /> </Object>");
        return Content.Get<Gauge>(id).Copy();
    }

    /// <summary>In steps of a tenth.</summary>
    public void Run(float seconds)
    {
        for (var left = seconds; left > 0.01f; left -= 0.1f) Stage.RunFrame(0.1f);
    }
}

/// <summary>Several clips in one file.</summary>
public sealed class ClipBox : DataAsset { [Authored] public AnimationClip[] Clips { get; private set; } = []; }
