using MAVRO.App.Scenes;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Routes;

/// <summary>Lays the track ahead of whoever runs.</summary>
public interface RouteGenerationSystem : IGenericSystem
{
    Vector3 Origin { get; }

    /// <summary>Where the run begins. It moves with the world.</summary>
    Vector3 StartPos { get; }

    /// <summary>How far one may run before the world is brought back to the origin.</summary>
    float WorldResetDistance { get; }
    bool DidSpawnAllChunks { get; }
    RouteContext Context { get; }

    /// <summary>Track is being laid at this moment.</summary>
    bool IsWorking { get; }
    bool ShouldResetWorld { get; }

    Vector3 FindReviveSpot(Vector3 position);
    void PrepareTheme(ThemeConfig? themeConfig);
    void PrepareRoute(RouteConfig routeConfig);
    void WorldReposition(float amount);
    void UnloadTheme();

    /// <summary>Called once a frame of a run.</summary>
    void Process(Vector3 observerPosition);
    void ResetStartPos();
}
