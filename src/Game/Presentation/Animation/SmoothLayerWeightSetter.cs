using MAVRO.Base.Numbers;
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Fades layers of the animator beside it in and out.</summary>
public sealed class SmoothLayerWeightSetter : Component
{
    private const int UsualFades = 4;

    /// <summary>In seconds, unless told otherwise.</summary>
    [Authored] private float _smoothTime = 0.1f;

    /// <summary>So near to its goal, a weight jumps there and the fade is over.</summary>
    [Authored] private float _snappingThreshold = 0.1f;

    private readonly Dictionary<int, SmoothFloat> _weights = new(UsualFades);
    private readonly Stack<SmoothFloat> _spareFades = new(Enumerable.Range(0, UsualFades).Select(_ => new SmoothFloat()));
    private readonly List<int> _finishedTransitions = new(UsualFades);
    private Animator? _animator;

    public void SetWeight(int layerIndex, float weight) => SetWeight(layerIndex, weight, _smoothTime);

    /// <summary>A fade on its way turns round smoothly.</summary>
    public void SetWeight(int layerIndex, float weight, float duration)
    {
        if (!_weights.TryGetValue(layerIndex, out var fade))
        {
            _weights[layerIndex] = fade = _spareFades.TryPop(out var spare) ? spare : new();
            fade.Rest(_animator?.GetLayerWeight(layerIndex) ?? 0);
        }
        (fade.Target, fade.Duration) = (weight, duration);
    }

    protected override void OnCreated() => _animator = SceneObject.Get<Animator>();

    protected override void OnUpdate()
    {
        if (_weights.Count == 0 || _animator == null) return;
        foreach (var (layer, fade) in _weights)
        {
            fade.Value = _animator.GetLayerWeight(layer); // others may have set it
            if (MathF.Abs(fade.Value - fade.Target) < _snappingThreshold)
            {
                fade.Value = fade.Target;
                _finishedTransitions.Add(layer);
            }
            else fade.Update();
            _animator.SetLayerWeight(layer, fade.Value);
        }
        foreach (var layer in _finishedTransitions)
            if (_weights.Remove(layer, out var finished)) _spareFades.Push(finished);
        _finishedTransitions.Clear();
    }
}
