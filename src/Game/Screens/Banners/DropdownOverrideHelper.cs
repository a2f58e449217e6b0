using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Banners;

/// <summary>For as long as this is on, banners of one kind stay away from a view, or come over it and its like alone.</summary>
public sealed class DropdownOverrideHelper : Component
{
    [Authored] private Dropdown.DropdownType _type = Dropdown.DropdownType.GenericDropdown;
    [Authored] private ViewConfigId _viewConfigId;
    [Authored] private OverrideType _overrideType;
    [Authored] private Dropdown? _targetDropdown;

    private Dropdown? _overridden;

    public enum OverrideType { AddToExclusiveShowList, AddToExclusionList }

    protected override void OnEnabled()
    {
        _overridden = _targetDropdown.OrNull() ?? UIManager.Instance?.DropdownPanel?.GetDropdown(_type);
        if (_overridden.IsAlive()) GetViews(_overridden).Add(_viewConfigId);
    }

    protected override void OnDisabled()
    {
        if (_overridden.IsAlive()) GetViews(_overridden).Remove(_viewConfigId);
        _overridden = null;
    }

    private List<ViewConfigId> GetViews(Dropdown banner) => _overrideType == OverrideType.AddToExclusionList ? banner.Exclusions : banner.ExclusiveShow;
}
