using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Presentation.Effects;
using MAVRO.Presentation.World;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Soft ground that keeps the trail of the character.</summary>
public class ThemeEffectTextureIndent : ThemeEffectSegments
{
    private const float PressPerFrame = 0.5f;

    [Authored] private Renderer _rendererSegmentA, _rendererSegmentB;
    [Authored] private Material _materialSegmentA, _materialSegmentB;

    /// <summary>The part of the map that stays free on either side of the track.</summary>
    [Authored] private float _UVPadding = 0.1875f;

    /// <summary>Closes the strip at its far end.</summary>
    [Authored] private Transform? _staticSegment;

    /// <summary>What the map spans from side to side.</summary>
    [Authored] private float _trackWidth = 64;
    [Authored] private ParticleSystem? _playerParticleSpray;
    private readonly IndentMap _mapA = new(), _mapB = new();
    private bool _isIndenting;

    /// <summary>Ahead and under the character, as the segments are.</summary>
    protected IndentMap ActiveMap => _activeSegment == _segmentA ? _mapA : _mapB;
    protected IndentMap InactiveMap => _activeSegment == _segmentA ? _mapB : _mapA;

    public override void Initialize(Transform root)
    {
        base.Initialize(root);
        Dress(_rendererSegmentA, _materialSegmentA, _mapA);
        Dress(_rendererSegmentB, _materialSegmentB, _mapB);
        _staticSegment.OrNull()?.SceneObject.SetParent(null);
    }

    /// <summary>What lies under a place, and how hard it is pressed from there: fully from the ground, not at all from one unit above it.</summary>
    public (int X, int Y, float Intensity) GetPixelPosition(Vector3 position, Transform segment)
    {
        const int last = IndentMap.TextureSize - 1;
        var (from, padding) = (position - segment.Position, _UVPadding * IndentMap.TextureSize);
        var height = Math.Clamp(from.Y, 0, 1);
        var across = MathF.Truncate((from.X / _trackWidth + 0.5f) * IndentMap.TextureSize) - 1;
        var along = (from.Z / SegmentSize + 0.5f) * IndentMap.TextureSize;
        return (last - (int)(padding + (IndentMap.TextureSize - 2 * padding) * across / last), last - (int)along, 1 - height * height * (3 - 2 * height));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _isIndenting = true;
    }

    protected override void OnUpdateActiveEffect()
    {
        base.OnUpdateActiveEffect();
        var show = ShouldIndent() && RunCharacter.Motor is { IsActive: true } && FillIn(_activeSegment, ActiveMap) + FillIn(_inactiveSegment, InactiveMap) > 0;
        if (show == _isIndenting) return;
        _isIndenting = show;
        OnIndentChange(show);
    }

    /// <summary>The piece that went ahead is fresh.</summary>
    protected override void OnSegmentSwap()
    {
        ActiveMap.Clear();
        if (_staticSegment.IsAlive()) _staticSegment.Position = _activeSegment.Position + new Vector3(0, 0, SegmentSize / 2);
    }

    protected virtual bool ShouldIndent() => true;

    protected virtual void OnIndentChange(bool showIndent)
    {
        if (showIndent) _playerParticleSpray?.Play();
        else _playerParticleSpray?.Stop();
    }

    protected void ShowExplosion()
    {
        const int radius = 8;
        foreach (var (segment, map) in ((Transform, IndentMap)[])[(_activeSegment, ActiveMap), (_inactiveSegment, InactiveMap)])
        {
            var (x, y, _) = GetPixelPosition(_mainCharacter.Position, segment);
            map.PressDisc(x, y, radius);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Remove(_staticSegment);
    }

    private static void Dress(Renderer renderer, Material material, IndentMap map)
    {
        renderer.SharedMaterial = material.Clone();
        renderer.SharedMaterial.Set(ShaderConstants.IndentTex, map.Texture);
    }

    private float FillIn(Transform segment, IndentMap map)
    {
        var (x, y, intensity) = GetPixelPosition(_mainCharacter.Position, segment);
        if (intensity > 0) map.Press(x, y, intensity * PressPerFrame);
        return intensity;
    }
}
