using MAVRO.Engine.Animation;

namespace MAVRO.Engine.Tests.Animation;

/// <summary>Has a field of every kind that clips move, and writes down what happens to it.</summary>
public sealed class Gauge : Component, IShaped
{
    [Authored] public float Value { get; set; }
    [Authored] public int Count { get; private set; }
    [Authored] public bool Lit { get; private set; }
    [Authored] public Color Color { get; private set; } = Color.White;
    public float Blink { get; private set; }
    public int Changes { get; private set; }
    public List<string> Calls { get; } = new(100);

    public int ShapeIndex(string name) => name == "blink" ? 0 : -1;
    public float GetShape(int index) => Blink;
    public void SetShape(int index, float weight) => Blink = weight;

    protected override void OnFieldsChanged() => Changes++;

    [Authored] private void Ring() => Calls.Add("ring");
    [Authored] private void Tell(int number) => Calls.Add($"{number}");
    [Authored] private void Show(DataAsset asset) => Calls.Add(asset.Name);
}

/// <summary>Writes down the life of the state it is on.</summary>
public sealed class StateLog : StateBehaviour
{
    [ThreadStatic] private static List<string>? _log;

    [Authored] public string Then { get; private set; } = "";

    public static List<string> Log => _log ??= [];

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Log.Add($"+{state.Name}");
    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer)
    {
        Log.Add($"-{state.Name}");
        if (Then == "") return;
        animator.Advance(0.00001f);
        animator.Play(Then);
    }

    protected override void OnMachineEntered(Animator animator, int layer)
    {
        Log.Add("+machine");
        animator.SetInt("Side", 1);
    }

    protected override void OnMachineLeft(Animator animator, int layer) => Log.Add("-machine");
}
