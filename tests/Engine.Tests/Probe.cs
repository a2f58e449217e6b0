namespace MAVRO.Engine.Tests;

/// <summary>Writes down every callback, and does what a test ordered for it.</summary>
public sealed class Probe : Component
{
    [ThreadStatic] private static List<string>? _log;
    [ThreadStatic] private static Dictionary<string, Action<Probe>>? _orders;

    public static List<string> Log => _log ??= [];
    public static Dictionary<string, Action<Probe>> Orders => _orders ??= [];

    protected override void OnCreated() => Say("created");
    protected override void OnEnabled() => Say("enabled");
    protected override void OnStarted() => Say("started");
    protected override void OnUpdate() => Say("update");
    protected override void OnLateUpdate() => Say("late");
    protected override void OnDisabled() => Say("disabled");
    protected override void OnDestroyed() => Say("destroyed");
    protected override void OnPause(bool paused) => Say($"paused {paused}");
    protected override void OnFocus(bool focused) => Say($"focused {focused}");
    protected override void OnQuit() => Say("quit");

    private void Say(string what)
    {
        var line = $"{Name.Replace("(Copy)", "")} {what}";
        Log.Add(line);
        if (Orders.Remove(line, out var order)) order(this);
    }
}

/// <summary>The words that the life-cycle cases are written in.</summary>
public sealed class Script(Stage stage)
{
    private readonly SceneObject _template = Make();

    public SceneObject Off { get; } = new("off") { Active = false };

    public SceneObject Copy(SceneObject? parent = null) => _template.Copy(parent);
    public void On(string callback, Action<Probe> order) => Probe.Orders[callback] = order;
    public void Log(string line) => Probe.Log.Add(line);
    public void Mark() => Log("-");

    public void Frame()
    {
        Log("/");
        stage.RunFrame(0.01f);
    }

    private static SceneObject Make()
    {
        var content = new ContentLibrary(typeof(Probe).Assembly);
        content.Add("a", () => """<Object> <Probe /> <Object Name="b"> <Probe /> </Object> </Object>""");
        return content.Get<SceneObject>("a");
    }
}
