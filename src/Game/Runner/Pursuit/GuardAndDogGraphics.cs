using MAVRO.Base.Logging;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Track.Themes;

namespace MAVRO.Runner.Pursuit;

/// <summary>The two models, and what both are told.</summary>
public sealed class GuardAndDogGraphics : Component
{
    [Authored] private Animator? _guardAnimator;
    [Authored] private Animator? _dogAnimator;

    /// <summary>What can be seen of them: hidden, they go on moving.</summary>
    [Authored] private SceneObject? _guardModel;
    [Authored] private SceneObject? _dogModel;

    /// <summary>They take what a city brings. The other parts of a model are then left out.</summary>
    [Authored] private SkinnedRenderer? _guardRenderer, _dogRenderer;

    /// <summary>Carried while the city is dark.</summary>
    [Authored] private SceneObject? _lantern;

    /// <summary>Dust under each of them, where they come down from a roof.</summary>
    [Authored] private ParticleSystem[] _landings = [];
    [Authored] private bool _debug;

    private static readonly int _dropping = Animator.IdOf("Dropping");

    private Looks? _guard, _dog;

    public bool IsVisible { get; private set; }
    public Transform? GuardTransform => _guardAnimator.OrNull()?.Transform;
    public Transform? DogTransform => _dogAnimator.OrNull()?.Transform;

    /// <summary>Dresses them for a city. What it doesn't bring, they wear and do as everywhere.</summary>
    public void SetVisuals(ThemeConfig theme)
    {
        _guard ??= Looks.Of(_guardRenderer, _guardModel, _guardAnimator);
        _dog ??= Looks.Of(_dogRenderer, _dogModel, _dogAnimator);
        _guard?.Wear(theme.GuardMesh, theme.GuardAndDogMaterial, theme.GuardAnimatorControllerOverride);
        _dog?.Wear(theme.DogMesh, theme.GuardAndDogMaterial, theme.DogAnimatorControllerOverride);
    }

    public void SetVisible(bool visible)
    {
        IsVisible = visible;
        if (_lantern.IsAlive()) _lantern.Active = ThemeSystem.Instance.Theme is { IsDark: true };
        if (_guardModel.IsAlive()) _guardModel.Active = visible;
        if (_dogModel.IsAlive()) _dogModel.Active = visible;
    }

    public void SetTrigger(int id)
    {
        if (_debug) EngineLog.Info($"Set trigger {id}");
        _guardAnimator.OrNull()?.SetTrigger(id);
        _dogAnimator.OrNull()?.SetTrigger(id);
    }

    public void SetBool(int id, bool value)
    {
        if (_debug) EngineLog.Info($"Set bool {id} {value}");
        _guardAnimator.OrNull()?.SetBool(id, value);
        _dogAnimator.OrNull()?.SetBool(id, value);
    }

    /// <summary>The ground has ended under them.</summary>
    public void Drop() => SetBool(_dropping, true);

    public void Land()
    {
        SetBool(_dropping, false);
        foreach (var dust in _landings) dust.Replay();
    }

    public void SetTriggersDelayed(int id, float dogDelay, float guardDelay)
    {
        if (_debug) EngineLog.Info($"Set trigger delayed {id} {dogDelay} {guardDelay}");
        Run(SetDelayed(_dogAnimator, id, dogDelay));
        Run(SetDelayed(_guardAnimator, id, guardDelay));
    }

    private static IEnumerator<Wait> SetDelayed(Animator? animator, int id, float seconds)
    {
        yield return Wait.Seconds(seconds);
        animator.OrNull()?.SetTrigger(id);
    }

    /// <summary>One of the two, and how it looks without a city's say.</summary>
    private sealed record Looks(
        SkinnedRenderer Renderer, List<SkinnedRenderer> OtherParts, Animator Animator,
        Mesh? Mesh, IReadOnlyList<Material> Materials, AnimatorController? Controller)
    {
        public static Looks? Of(SkinnedRenderer? renderer, SceneObject? model, Animator? animator)
        {
            if (!renderer.IsAlive() || !animator.IsAlive()) return null;
            var others = model.OrNull()?.GetAllBelow<SkinnedRenderer>(inactive: true) ?? [];
            others.Remove(renderer);
            return new(renderer, others, animator, renderer.Mesh, [.. renderer.SharedMaterials], animator.Controller);
        }

        public void Wear(Mesh? mesh, Material? material, AnimatorController? controller)
        {
            Renderer.Mesh = mesh.OrNull() ?? Mesh;
            Renderer.SharedMaterials = material.IsAlive() ? [material] : Materials;
            foreach (var part in OtherParts) part.Enabled = !mesh.IsAlive();
            if ((controller.OrNull() ?? Controller) is { } wanted && wanted != Animator.Controller) Animator.Controller = wanted;
        }
    }
}
