/*
 * Lays out the start of the runner scene and chooses the city and route it loads.
 * CreateBootstrapSequence first lets the mutators ask for their assets, then settles the theme and
 * requests it, and only then describes the steps. The branches under the root stage depend on each
 * other: the state machine branch waits for a runner and a route that other branches bring, so
 * they have to overlap.
 */
using MAVRO.App.Bootstrap;
using MAVRO.Challenges.Data;
using MAVRO.Screens.Home;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;

namespace MAVRO.App.Scenes;

/// <summary>How the scene starts: the menu opens while city, track and runner are still on their way.</summary>
public sealed partial class MainRunnerSceneContext
{
    protected override BootstrapSequence CreateBootstrapSequence()
    {
        AddMutators(); // before the city is chosen: one of them may choose another
        var theme = GetThemeInfoToLoad();
        PreloadTheme(theme);
        return BootstrapBuilder.BuildSequential(root =>
        {
            AddSceneActivation(root);
            root.AddStage("sceneboot_sequence_root", all =>
            {
                all.AddItem(_lazyAssetsStep);
                all.AddItem(new BootstrapCharacterLoading());
                all.AddItem(new BootstrapHoverboardLoading());
                all.AddSequence("sceneboot_sequence_a1", track =>
                {
                    track.AddStage("sceneboot_sequence_a2", city =>
                    {
                        city.AddItem(_themeDependetAssets);
                        city.AddItem(new BootstrapThemeLoading(theme));
                    });
                    // After the city stage, because the models these mutators asked for are loaded
                    // with _themeDependetAssets, and before the route is generated.
                    track.AddItem(new BootstrapCallback(EnableThemeMutators));
                    track.AddItem(new BootstrapRouteGeneration());
                    track.AddItem(new BootstrapCallback(OnThemeReady));
                });
                all.AddSequence("sceneboot_sequence_b", menu =>
                {
                    // Fills the run controller that OnRequiredAssetsLoaded hands to the state
                    // machine.
                    menu.AddItem(new BootstrapCallback(OnSynchronousBootstrap));
                    menu.AddItem(new BootstrapShowMainMenu(GetInfo<MainMenuViewInfo>() ?? MainMenuViewInfo.AsDefault(), GetInfo<DefaultViewSceneInfo>()));
                    menu.AddItem(new BootstrapTryShowFailedLoadFeedback(GetInfo<SceneLoadFailedInfo>()));
                });
                all.AddSequence("sceneboot_sequence_c", machine =>
                {
                    machine.AddItem(_requiredAssetsStep);
                    machine.AddItem(new BootstrapReadyForStateMachineStep());
                    // Creates the state machine, so it has to follow the step that waits for
                    // runner and route.
                    machine.AddItem(new BootstrapCallback(OnRequiredAssetsLoaded));
                });
            });
            root.AddItem(_runAssetsStep);
        });
    }

    /// <summary>Only at home another city may take the place of one that can't be loaded.</summary>
    private ThemeLoadedInfo GetThemeInfoToLoad()
    {
        var cities = ThemeSystem.Instance;
        var scene = GetInfo<BaseRunnerSceneInfo>();
        var isAtHome = !GetInfo<ChallengeInfo>().HasNonDefaultChallenge();
        return new()
        {
            TargetCityId = cities.GetCityId(scene?.CityId),
            RouteConfig = scene?.RouteConfig ?? RouteSystem.DefaultRoute,
            FeaturedCityId = isAtHome ? cities.GetFeaturedCityId() : null,
            BuiltInCityId = isAtHome ? cities.GetBuiltInCityId() : null,
            FallbackRouteConfig = isAtHome ? RouteSystem.DefaultRoute : null,
        };
    }

    /// <summary>The city of the season stands in for the one asked for, and the one that is always there for both.</summary>
    private void PreloadTheme(ThemeLoadedInfo theme)
    {
        var city = Theme.ToContentId(theme.TargetCityId);
        _themeDependetAssets.AddRequest<ThemeConfig>(city);
        // Builds a chain in which each city stands in for the one before. Target A, featured B and
        // built-in C give A to B and B to C. If A is itself the featured city, that link is
        // skipped and the chain is A to C. An empty id is skipped too.
        foreach (var other in (string?[])[theme.FeaturedCityId, theme.BuiltInCityId])
        {
            if (string.IsNullOrEmpty(other) || Theme.ToContentId(other) is var fallback && fallback == city) continue;
            _themeDependetAssets.RegisterFallback<ThemeConfig>(city, fallback);
            city = fallback;
        }
        _themeDependetAssets.AddRequest<RouteConfig>(theme.RouteConfig);
        if (theme.FallbackRouteConfig is { } route && route != theme.RouteConfig) _themeDependetAssets.RegisterFallback<RouteConfig>(theme.RouteConfig, route);
    }
}
