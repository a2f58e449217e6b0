using MAVRO.Presentation.Boards;

namespace MAVRO.Runner.Hoverboards;

/// <summary>A board as a run knows it.</summary>
public sealed class Hoverboard
{
    /// <summary>How it is ridden. None: like any other.</summary>
    public HoverboardAnimationData? AnimationData { get; init; }
    public IReadOnlyList<HoverboardPower> Powers { get; init; } = [];
}
