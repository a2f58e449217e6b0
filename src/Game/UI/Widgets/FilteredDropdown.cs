/*
 * Keeps the full option list and a filtered copy, and hands the copy to the dropdown. Setup fills
 * both and subscribes to the two controls; typing rebuilds the copy from the full list, and
 * picking an entry reads it from the dropdown by index. Indices therefore refer to the filtered
 * list, default option included, and not to the options passed to Setup.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;

namespace MAVRO.UI.Widgets;

/// <summary>A dropdown that shows only what contains the letters typed beside it.</summary>
public sealed class FilteredDropdown : Component
{
    [Authored] private Label? _headline;
    [Authored] private DropdownList _dropdown;
    [Authored] private TextField _filterInput;
    [Authored] private string _initialText = "Select something", _defaultOption = "";

    private List<string> _allOptions = [], _currentOptions = [];

    public event Action<string>? OnSelectionChanged;

    public string CurrentSelection { get; set; } = "";
    public int CurrentSelectionIndex { get; set; }

    private bool HasDefault => !string.IsNullOrEmpty(_defaultOption);

    public void Setup(IEnumerable<string> options, string? preSelection)
    {
        if (_headline.IsAlive()) _headline.Text = _initialText;
        _allOptions = [.. options];
        _currentOptions = HasDefault ? [_defaultOption, .. _allOptions] : [.. _allOptions];
        (CurrentSelectionIndex, CurrentSelection) = (0, _currentOptions.FirstOrDefault() ?? "");
        ShowOptions();
        // Setup can run again, so earlier handlers go first, or each change would be handled
        // twice.
        Unsubscribe();
        _filterInput.ValueChanged += HandleFilterChanged;
        _dropdown.ValueChanged += HandleSelected;
        // A preselection that is empty or not found leaves the first entry selected, without an
        // event.
        if (string.IsNullOrEmpty(preSelection) || _currentOptions.IndexOf(preSelection) is not (>= 0 and var index)) return;
        _dropdown.Value = index;
        HandleSelected(index);
    }

    /// <summary>Stays on top whatever is typed. Counts from the next change on.</summary>
    public void SetDefaultOption(string option) => _defaultOption = option;

    public bool IsDefaultSelected() => HasDefault && _dropdown.Value == 0;

    protected override void OnDestroyed() => Unsubscribe();

    private void Unsubscribe()
    {
        _filterInput.ValueChanged -= HandleFilterChanged;
        _dropdown.ValueChanged -= HandleSelected;
    }

    private void HandleSelected(int index)
    {
        (CurrentSelectionIndex, CurrentSelection) = (index, _dropdown.Options[index]);
        OnSelectionChanged.Raise(CurrentSelection);
    }

    private void HandleFilterChanged(string text)
    {
        // The match is case-sensitive, and an empty text matches every option.
        var matches = _allOptions.FindAll(option => option.Contains(text, StringComparison.Ordinal));
        if (matches.Count == 0) return; // better the last list than none
        _currentOptions = HasDefault ? [_defaultOption, .. matches] : matches;
        // A selection that was filtered out gives -1, raised to 0. Without a default, Blue
        // selected and "Gr" typed over Red, Green, Blue leaves Green, which is then selected and
        // announced.
        CurrentSelectionIndex = Math.Max(_currentOptions.IndexOf(CurrentSelection), 0);
        if (_currentOptions[CurrentSelectionIndex] != CurrentSelection)
        {
            CurrentSelection = _currentOptions[CurrentSelectionIndex];
            OnSelectionChanged.Raise(CurrentSelection);
        }
        ShowOptions();
    }

    private void ShowOptions()
    {
        _dropdown.SetOptions(_currentOptions);
        _dropdown.Value = CurrentSelectionIndex;
    }
}
