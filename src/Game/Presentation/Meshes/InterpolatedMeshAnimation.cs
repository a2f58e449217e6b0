using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.World;

namespace MAVRO.Presentation.Meshes;

/// <summary>Shows meshes one after the other, each for its own time, and tells the material how far it is: its shader may lead from one to the next.</summary>
public sealed class InterpolatedMeshAnimation : Component
{
    [Authored] private Mesh[] _frames = [];
    [Authored] private float[] _secondsPerFrame = [];
    [Authored] private Renderer _renderer;
    private float _currentTime;
    private int _currentFrame;

    protected override void OnStarted()
    {
        _currentFrame = EngineRandomGen.Range(0, _frames.Length);
        _currentTime = _secondsPerFrame[_currentFrame] * EngineRandomGen.Value;
        Show();
    }

    protected override void OnUpdate()
    {
        _currentTime += VantorTime.deltaTime;
        if (_currentTime >= _secondsPerFrame[_currentFrame]) (_currentTime, _currentFrame) = (0, (_currentFrame + 1) % _frames.Length);
        Show();
    }

    private void Show()
    {
        _renderer.Mesh = _frames[_currentFrame];
        if (_renderer.Material is not { } material) return;
        material.Set(ShaderConstants._FrameTime, _currentTime);
        material.Set(ShaderConstants._SecondsPerFrame, _secondsPerFrame[_currentFrame]);
    }
}
