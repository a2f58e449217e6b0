using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.Window;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>What the system shows for the program.</summary>
    public Texture? Icon { get; init; }

    /// <summary>The window's colour until the first picture.</summary>
    public Color Ground { get; init; }

    /// <summary>Until the player chooses another size. With a <see cref="MemoryFile"/> these are proportions: the first window is as tall as the screen.</summary>
    public int Width { get; init; } = 540;
    public int Height { get; init; } = 960;

    /// <summary>Where size and place are kept until the next start. None: not at all.</summary>
    public string? MemoryFile { get; init; }

    /// <summary>Draws without any display, for tests and pictures.</summary>
    public bool Offscreen { get; init; }

    /// <summary>Every frame lasts 1/60 s, however long it took: the same run on every machine.</summary>
    public bool FixedClock { get; init; }

    /// <summary>Nothing is drawn but what <see cref="GameWindow.TakePicture"/> asks for: what is left is the work of the game.</summary>
    public bool Undrawn { get; init; }
}
