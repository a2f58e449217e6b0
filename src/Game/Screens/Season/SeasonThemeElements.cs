using MAVRO.App;

namespace MAVRO.Screens.Season;

[Authored]
public sealed class SeasonThemeElement
{
    public string Theme = "";
    public SceneObject Element = null!;
}

/// <summary>Looks like the season that is on. The first one is also for seasons that have none of their own.</summary>
public sealed class SeasonThemeElements : Component
{
    [Authored] private SeasonThemeElement[] _elements = [];

    protected override void OnEnabled()
    {
        Listen(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, Show); // the next may begin while one looks
        Show();
    }

    private void Show()
    {
        var theme = AppManagers.SeasonHunt.CurrentSeasonHunt?.Data?.ThemeId;
        var shown = Array.Find(_elements, element => element.Theme == theme) ?? _elements[0];
        foreach (var element in _elements) element.Element.Active = element == shown;
    }
}
