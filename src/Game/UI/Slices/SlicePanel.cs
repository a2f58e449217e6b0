namespace MAVRO.UI.Slices;

/// <summary>Names a panel for the tools of authors.</summary>
public sealed class SlicePanel : Component
{
    [Authored] private string _panelAnimationAssociation = "";

    public string GetPanelAnimationAssociationType() => _panelAnimationAssociation;
}

/// <summary>Marks a slice that stands in a scene to be looked at.</summary>
public sealed class SceneSliceInspector : Component;
