using System.Globalization;
using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Text;
using MAVRO.Runner.Character;
using MAVRO.Track.Chunks;
using MAVRO.Track.Routes;

namespace MAVRO.DevTools.Runs;

/// <summary>Says which piece of track the runner is on.</summary>
public sealed class CurrentChunkLabel : Component
{
    [Authored] private Label _chunkText;
    [Authored] private string _textFormat = "Chunk: {0}";

    /// <summary>How many seconds it shows the same.</summary>
    [Authored] private float _refreshRate = 0.5f;

    private RouteGenerationSystem? _routeSystem;
    private MainCharacterSystem? _characterSystem;
    private float _timer;

    /// <summary>None between two pieces, and before there is a street.</summary>
    internal static Chunk? Find(RouteGenerationSystem? route, MainCharacterSystem? character) =>
        character?.MainCharacter.OrNull() is { } runner ? route?.Context.ChunkBuilder?.FindCurrentChunk(runner.Motor.WorldBodyCenterPosition) : null;

    protected override void OnStarted()
    {
        _characterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        _routeSystem = SystemProvider.Instance.GetSystem<RouteGenerationSystem>();
        _timer = _refreshRate;
        Refresh();
    }

    protected override void OnUpdate()
    {
        _timer -= VantorTime.unscaledDeltaTime;
        if (_timer > 0) return;
        _timer = _refreshRate;
        Refresh();
    }

    private void Refresh()
    {
        if (Find(_routeSystem, _characterSystem) is { } chunk) _chunkText.Text = string.Format(CultureInfo.InvariantCulture, _textFormat, chunk.SceneObject.Name);
    }
}
