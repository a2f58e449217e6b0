namespace MAVRO.Track.Drawing;

/// <summary>What each sign of a drawn chunk stands for.</summary>
public sealed class ChunkLegend : DataAsset
{
    [Authored] public ChunkSign[] Signs { get; private set; } = [];
}

[Authored]
public sealed class ChunkSign
{
    [Authored] public char As { get; set; }

    /// <summary>The template it places.</summary>
    [Authored] public string Of { get; set; } = "";

    /// <summary>How many signs make one thing. 0: a run of any length is one thing.</summary>
    [Authored] public int Cells { get; set; } = 1;

    /// <summary>It stands in the middle of its run, not at its start.</summary>
    [Authored] public bool Middle { get; set; }

    /// <summary>Above the ground or the roof it is drawn on.</summary>
    [Authored] public float Lift { get; set; }

    /// <summary>The height of its roof, for what is drawn on it. 0: it has none.</summary>
    [Authored] public float Roof { get; set; }

    /// <summary>The roof rises from the ground to its height.</summary>
    [Authored] public bool Ramp { get; set; }
}
