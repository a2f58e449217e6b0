using System.Numerics;
using MAVRO.Engine.Physics;

namespace MAVRO.Engine.Tests.Physics;

/// <summary>A stage with a character on it, and short words to build around him.</summary>
public sealed class Playground : IDisposable
{
    public Playground()
    {
        World = Stage.Part<CollisionWorld>();
        Runner = new SceneObject("runner").Add<CharacterController>();
        (Runner.Radius, Runner.Height, Runner.Center) = (1.8f, 11, new(0, 5.5f, 0));
        Runner.Hit += hit => Hits.Add(hit);
    }

    public Stage Stage { get; } = new();
    public CollisionWorld World { get; }
    public CharacterController Runner { get; }
    public List<ControllerHit> Hits { get; } = [];
    public Vector3 At { get => Runner.Transform.Position; set => Runner.Transform.Position = value; }

    public BoxCollider Box(Vector3 center, Vector3 size, float pitch = 0, string name = "box")
    {
        var box = new SceneObject(name).Add<BoxCollider>();
        box.Size = size;
        box.Transform.Position = center;
        box.Transform.LocalAngles = new(pitch, 0, 0);
        return box;
    }

    public Visits Trigger(Vector3 center, Vector3 size, bool sensesAll = false)
    {
        var box = Box(center, size, name: "trigger");
        (box.IsTrigger, box.SensesAll) = (true, sensesAll);
        return box.SceneObject.Add<Visits>();
    }

    public void Frame() => Stage.RunFrame(1 / 60f);

    public void Dispose() => Stage.Dispose();
}

public sealed class Visits : Component, ITriggerListener
{
    public string Log { get; private set; } = "";

    public void OnTriggerEnter(Collider other) => Log += $"+{other.Name} ";
    public void OnTriggerExit(Collider other) => Log += $"-{other.Name} ";
}
