/*
 * Swaps the mesh of a renderer in a routine, with a matching material if there is one for each.
 * OnEnabled picks the first mesh and the pace and starts the routine; OnDisabled stops it, so each
 * enabling begins afresh.
 */
using MAVRO.Base.Chance;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Meshes;

/// <summary>Shows a row of meshes one after the other, each as long.</summary>
public sealed class MeshAnimation : Component
{
    private const float MIN_DURATION = 0.01f;

    [Authored] private Renderer _renderer;
    [Authored] private Mesh[] _meshes = [];

    /// <summary>One for each mesh, or none.</summary>
    [Authored] private Material[] _materials = [];

    /// <summary>Seconds for the whole row.</summary>
    [Authored] private float _durationMin = MIN_DURATION, _durationMax = MIN_DURATION;
    [Authored] private float _startDelay;
    [Authored] private bool _looping = true;
    [Authored] private bool _randomStart = true;
    [Authored] private Action? _onEnded;
    private Routine? _frames;
    private int _index;

    protected override void OnEnabled()
    {
        _index = _randomStart ? EngineRandomGen.Range(0, _meshes.Length) : 0;
        _renderer.Mesh = _meshes[_index];
        _frames?.Stop();
        // The duration is drawn once for each enabling and shared out evenly: 2 seconds for 8
        // meshes make 0.25 each.
        _frames = Run(ShowFrames(MathF.Max(MIN_DURATION, EngineRandomGen.DefaultRandom.Range(_durationMin, _durationMax)) / _meshes.Length));
    }

    protected override void OnDisabled() => _frames?.Stop();

    private IEnumerator<Wait> ShowFrames(float wait)
    {
        yield return Wait.Seconds(_startDelay);
        // The first mesh is already on view, so one pass needs a step less than there are meshes:
        // 4 meshes started at index 2 go on to 3, 0 and 1. When looping, left never falls. A
        // single mesh skips the loop either way and goes straight to the end.
        for (var left = _meshes.Length - 1; left > 0; left -= _looping ? 0 : 1)
        {
            _index = (_index + 1) % _meshes.Length;
            _renderer.Mesh = _meshes[_index];
            if (_materials.Length == _meshes.Length) _renderer.SharedMaterial = _materials[_index];
            // Also waits after the last mesh, so that it gets its full time before _onEnded.
            yield return Wait.Seconds(wait);
        }
        _onEnded.Raise();
    }
}
