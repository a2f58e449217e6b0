using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;

namespace MAVRO.UI.Common;

/// <summary>Only for the tools of authors: a template that holds it was saved too early.</summary>
public sealed class TemplateConnectionBreaker : Component
{
    protected override void OnStarted() =>
        AppLegacyLoggers.Instance.UI.Error("Using the TemplateConnectionBreaker component in a non-intended context. You might have saved a template with this component attached.");
}

public enum TemplateInstantiationMode { KeepConnection, UnpackTemplate }

/// <summary>How the catalogue of widgets lists a category.</summary>
public sealed class UIWidgetCategorySettings
{
    public string Name = "";
    public int Order;
    public TemplateInstantiationMode InstantiationMode;
}

/// <summary>Where the tools of authors find the templates of the UI library.</summary>
[Settings("ui_settings")]
public sealed class UISettings
{
    public string ButtonTemplatePath = "";
    public string ToggleTemplatePath = "";
    public string ProgressBarTemplatePath = "";
    public string SliceTemplatePath = "";
    public string LibraryRootDirectory = "";
    public string LibraryItemPrefixes = "slice_,widget_";
    public string SliceSearchQuery = "slice_";
    public List<UIWidgetCategorySettings> Categories = [];

    public UIWidgetCategorySettings? GetSettings(string categoryName) => Categories.Find(category => category.Name == categoryName);
}
