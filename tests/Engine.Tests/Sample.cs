using System.Numerics;

namespace MAVRO.Engine.Tests;

// Stand-ins for classes of the game, with the fields that the sample content sets.

public enum Anchors { Fill, Top, Bottom, Centre }

public sealed class Pane : Transform
{
    [Authored] public Anchors Anchors { get; set; }
    [Authored] public Vector2 Place { get; set; }
    [Authored] public Vector2 Size { get; set; }
}

public sealed class Lens : Component { [Authored] public bool Orthographic { get; private set; } }
public sealed class Picture : Component { [Authored] public Color Color { get; private set; } = Color.White; }
public sealed class MissionPanel : Component { [Authored] public int MaxRows { get; private set; } = 5; }
public sealed class VantorChunk : Component { [Authored] public ChunkInfo Info { get; private set; } = new(); }
public sealed class MirrorRandomizer : Component { [Authored] public float MirrorProbability { get; private set; } = 0.5f; }
public sealed class SpawnLocation : Component { [Authored] public int Difficulty { get; private set; } }

public sealed class Words : Component
{
    [Authored] public string Text { get; private set; } = "";
    [Authored] public Color Color { get; private set; } = Color.White;
}

public sealed class Knob : Component
{
    [Authored] public event Action? OnClick;
    [Authored] public event Action<bool>? OnHover;
    public void Click() => OnClick.Raise();
    public void Hover(bool over) => OnHover.Raise(over);
}

public sealed class PauseSlice : Component
{
    [Authored] public string SliceName { get; private set; } = "";
    [Authored] public List<Lens> CameraList { get; private set; } = [];
    [Authored] public MissionPanel Missions { get; private set; }
    public List<string> Calls { get; } = [];

    [Authored] private void Resume() => Calls.Add("resume");
    [Authored] private void Quit() => Calls.Add("quit");
    [Authored] private void Show(int page) => Calls.Add($"page {page}");
    [Authored] private void Point(SceneObject at) => Calls.Add(at == Missions?.SceneObject ? "at its own" : "at another's");
    [Authored] private void Shine(bool on) => Calls.Add($"shine {on}");
}

public abstract class PowerConfig : DataAsset
{
    [Authored] public float BaseDuration { get; private set; } = 10;
    [Authored] public PowerConfigSet? PausedBySet { get; private set; }
    [Authored] public SceneObject[] EffectTemplates { get; private set; } = [];
}

public sealed class PowerConfigJetpack : PowerConfig { [Authored] public KeyCurve Thrust { get; private set; } = KeyCurve.Linear; }

public sealed class PowerConfigSet : DataAsset
{
    [Authored] public PowerConfig[] PowerLevels { get; private set; } = [];
    public float LongestDuration { get; private set; }

    protected override void OnLoaded() => LongestDuration = PowerLevels.Select(level => level.BaseDuration).DefaultIfEmpty().Max();
}

public readonly record struct Cells(int X, int Y, int Z)
{
    public static Cells Parse(string text, IFormatProvider? format) => text.Split(' ') is [var x, var y, var z]
        ? new(int.Parse(x, format), int.Parse(y, format), int.Parse(z, format))
        : throw new FormatException($"'{text}' should be cells across, up and forward, like 0 2 16");
}

[Authored] public sealed class ChunkInfo { public Cells ExitAnchorOffset; public List<BoundarySlot> BoundarySlots = []; }
[Authored] public sealed class BoundarySlot { public string Side = "", Constraint = ""; public Cells Offset; }
