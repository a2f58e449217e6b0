namespace MAVRO.Engine.Tests;

/// <summary>Does random things to random objects, in callbacks and between them. Every call checks that it may come now.</summary>
public sealed class StormTests
{
    [Fact]
    public void No_order_of_events_breaks_the_life_cycle()
    {
        for (var seed = 0; seed < 300; seed++)
        {
            using var stage = new Stage();
            stage.Failed = (_, e) => throw new InvalidOperationException($"seed {seed}", e);
            var content = new ContentLibrary(typeof(Leaf).Assembly);
            content.Add("a", () => "<Object> <Leaf /> <Leaf Enabled='false' /> <Object> <Leaf /> </Object> <Object Active='false'> <Leaf /> </Object> </Object>");
            Leaf.Begin(new Random(seed), content.Get<SceneObject>("a"));
            for (var frame = 0; frame < 12; frame++)
            {
                Leaf.Blow(3);
                stage.RunFrame(0.01f);
                Leaf.CheckAll();
            }
        }
    }
}

public sealed class Leaf : Component
{
    [ThreadStatic] private static Random? _random;
    [ThreadStatic] private static SceneObject? _template;
    [ThreadStatic] private static List<Leaf>? _all;
    [ThreadStatic] private static int _gusts;
    private bool _isCreated, _isOn, _isStarted, _isDestroyed;

    public static void Begin(Random random, SceneObject template) => (_random, _template, _all) = (random, template, []);

    public static void Blow(int times)
    {
        _gusts = 40;
        for (var i = 0; i < times; i++) Gust();
    }

    public static void CheckAll() => Assert.All(_all!, leaf => Assert.True(leaf.IsAlive() ? leaf._isOn == leaf.IsActiveAndEnabled : leaf._isDestroyed));

    protected override void OnCreated() => Check(!_isCreated, _isCreated = true, () => _all!.Add(this));
    protected override void OnEnabled() => Check(_isCreated && !_isOn && IsActiveAndEnabled, _isOn = true);
    protected override void OnStarted() => Check(_isOn && !_isStarted && this.IsAlive(), _isStarted = true);
    protected override void OnUpdate() => Check(_isOn && _isStarted && this.IsAlive());
    protected override void OnDisabled() => Check(_isOn && !IsActiveAndEnabled, _isOn = false);
    protected override void OnDestroyed() => Check(!_isOn && !_isDestroyed && !this.IsAlive(), _isDestroyed = true);

    private static void Check(bool mayCome, bool _ = true, Action? first = null)
    {
        Assert.True(mayCome);
        first?.Invoke();
        if (_random!.Next(3) == 0 && _gusts-- > 0) Gust();
    }

    private static void Gust()
    {
        var living = _all!.FindAll(leaf => leaf.IsAlive());
        var (leaf, other) = living.Count == 0 ? (null, null) : (living[_random!.Next(living.Count)], living[_random.Next(living.Count)].SceneObject);
        switch (leaf == null ? 0 : _random!.Next(9))
        {
            case 0 or 1: _template!.Copy(other); break;
            case 2 or 3: other!.Active = !other.Active; break;
            case 4: leaf!.Enabled = !leaf.Enabled; break;
            case 5: leaf!.SceneObject.Destroy(); break;
            case 6: leaf!.Destroy(); break;
            case 7: leaf!.SceneObject.Add<Leaf>(); break;
            case 8: leaf!.SceneObject.SetParent(other!.GetAllBelow<Transform>(true).Contains(leaf.Transform) || leaf.SceneObject.GetAllBelow<Transform>(true).Contains(other.Transform) ? null : other); break;
        }
    }
}
