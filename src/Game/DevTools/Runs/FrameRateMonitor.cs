using System.Text;
using MAVRO.Base.Texts;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Text;

namespace MAVRO.DevTools.Runs;

/// <summary>Counts the frames of a second, for the eye and for others. Switched off, it counts nothing.</summary>
public sealed class FrameRateMonitor : Component
{
    private readonly StringBuilder _text = new();
    private readonly FrameWatch _watch = new();

    [Authored] private Label? _label;

    /// <summary>Of the last moments, not of a whole second.</summary>
    public float CurrentFPS => _watch.CurrentFPS;

    protected override void OnUpdate()
    {
        _watch.OnFrame(Stage.Current.Clock.UnscaledDelta);
        _label?.SetText(_text.CleanAndConcat((int)MathF.Round(CurrentFPS)).Append(" fps"));
    }
}
