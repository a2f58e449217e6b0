using System.Globalization;
using MAVRO.Engine.Text;

namespace MAVRO.DevTools.Studio;

/// <summary>One of many by its name. Its two buttons lead to the one before and the one after, round and round.</summary>
public sealed class Stepper : Component
{
    private IReadOnlyList<string> _options = [];

    [Authored] private Label _chosen, _count;
    private int _index;

    /// <summary>The buttons have changed it. Code that does so tells nobody.</summary>
    public event Action? Changed;

    /// <summary>Empty if there is nothing to choose from.</summary>
    public string Chosen => _options.ElementAtOrDefault(_index) ?? "";

    /// <summary>Begins with this one if it is among them, else with the first.</summary>
    public void Offer(IReadOnlyList<string> options, string? first = null)
    {
        _options = options;
        Show(Math.Max(options.ToList().IndexOf(first ?? ""), 0));
    }

    [Authored] public void GoBack() => Go(-1);
    [Authored] public void GoOn() => Go(1);

    private void Go(int way)
    {
        if (_options.Count < 2) return;
        Show((_index + way + _options.Count) % _options.Count);
        Changed.Raise();
    }

    private void Show(int index)
    {
        _index = index;
        _chosen.Text = Chosen;
        _count.Text = _options.Count < 2 ? "" : string.Create(CultureInfo.InvariantCulture, $"{index + 1}/{_options.Count}");
    }
}
