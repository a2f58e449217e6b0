using MAVRO.Core.Logging;

namespace MAVRO.UI.Common;

/// <summary>Only for the tools of authors: a template that holds it was saved too early.</summary>
public sealed class TemplateConnectionBreaker : Component
{
    protected override void OnStarted() =>
        AppLegacyLoggers.Instance.UI.Error("Using the TemplateConnectionBreaker component in a non-intended context. You might have saved a template with this component attached.");
}

public enum TemplateInstantiationMode { KeepConnection, UnpackTemplate }

/// <summary>How the catalogue of widgets lists a category.</summary>
[Authored]
public sealed class UIWidgetCategorySettings
{
    public string Name = "";
    public int Order;
    public TemplateInstantiationMode InstantiationMode;
}

/// <summary>Where the tools of authors find the templates of the UI library.</summary>
public sealed class UISettings : DataAsset
{
    [Authored] public string ButtonTemplatePath { get; private set; } = "";
    [Authored] public string ToggleTemplatePath { get; private set; } = "";
    [Authored] public string ProgressBarTemplatePath { get; private set; } = "";
    [Authored] public string SliceTemplatePath { get; private set; } = "";
    [Authored] public string LibraryRootDirectory { get; private set; } = "";
    [Authored] public string LibraryItemPrefixes { get; private set; } = "slice_,widget_";
    [Authored] public string SliceSearchQuery { get; private set; } = "slice_";
    [Authored] public List<UIWidgetCategorySettings> Categories { get; private set; } = [];

    public UIWidgetCategorySettings? GetSettings(string categoryName) => Categories.Find(category => category.Name == categoryName);
}
