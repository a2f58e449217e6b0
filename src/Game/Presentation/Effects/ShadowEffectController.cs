using MAVRO.Base.Components;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Physics;
using MAVRO.Track.World;

namespace MAVRO.Presentation.Effects;

/// <summary>The dark patch under a character. It lies on whatever ground is below, and pales as the character rises.</summary>
public sealed class ShadowEffectController : CacheBehavior
{
    private const float Reach = 100;

    /// <summary>Squared heights: up to the first the shadow stays as it is, over the second it changes fully.</summary>
    private const float AnimationTolerance = 36, SquaredJumpHeight = 1000;
    private const float MinShadowSize = 1, MaxShadowSize = 1.75f, MinShadowAlpha = 0.4f, MaxShadowAlpha = 1;
    private const float ShadowTrackOffset = 0.6f;

    private readonly RayHit[] _hits = new RayHit[3];
    [Authored] private Renderer _renderer;

    /// <summary>Looks for the ground. Else the shadow stays at height 0 and only follows.</summary>
    [Authored] private bool _raycastShadowPositioning;

    /// <summary>From higher up, what the sun throws would smear over the houses.</summary>
    private const float HighestSunShadow = 45;

    private SunShadow? _sunShadow;
    private Material? _material;
    private Color _materialColor;
    private float _shadowOffset;
    private int _collisionMask;

    /// <summary>What the shadow belongs to.</summary>
    [Authored] public Transform? CharacterCenter { get; set; }

    public void SetVisible(bool visible) => SceneObject.Active = visible;
    public void ToggleShadow() => SceneObject.Active = !SceneObject.Active;

    /// <summary>Rails and sleepers of the track would hide a shadow right on the ground.</summary>
    public void EnableExtraOffset(bool enabled) => _shadowOffset = enabled ? ShadowTrackOffset : 0;

    public void SetShadowMaterial(Material material)
    {
        (_material, _materialColor) = (material.Clone(), material.Color);
        _renderer.SharedMaterial = _material;
    }

    protected override void OnCreated()
    {
        _sunShadow = SceneObject.Get<SunShadow>();
        _collisionMask = Layers.Floors;
        if (_raycastShadowPositioning && _renderer.SharedMaterial is { } material) SetShadowMaterial(material);
    }

    protected override void OnEnabled() => Follow();

    /// <summary>After the clips moved the character.</summary>
    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (!CharacterCenter.IsAlive()) return;
        if (!_raycastShadowPositioning)
        {
            var center = CharacterCenter.LocalPosition;
            Transform.LocalPosition = new(center.X, 0, center.Z);
            return;
        }

        var from = CharacterCenter.Position;
        var hasGround = Stage.Current.Part<CollisionWorld>().Raycast(from, -Vector3.UnitY, Reach, _collisionMask, _hits) > 0;
        var groundY = hasGround ? _hits[0].Point.Y : from.Y; // the nearest comes first
        var rise = hasGround ? (Vector3.DistanceSquared(from, _hits[0].Point) - AnimationTolerance) / SquaredJumpHeight : float.MaxValue;
        if (_sunShadow.IsAlive()) _sunShadow.Enabled = hasGround && from.Y - groundY < HighestSunShadow;
        _renderer.Enabled = hasGround; // high in the air it would hang in the character's chest
        Transform.Position = new(from.X, groundY + _shadowOffset, from.Z);
        Transform.LocalScale = new(Math.Clamp(1 + rise, MinShadowSize, MaxShadowSize));
        if (_material == null) return;
        var alpha = Math.Clamp(1 - rise, MinShadowAlpha, MaxShadowAlpha);
        _material.Color = new(_materialColor.R * alpha, _materialColor.G * alpha, _materialColor.B * alpha, _materialColor.A * alpha);
    }
}
