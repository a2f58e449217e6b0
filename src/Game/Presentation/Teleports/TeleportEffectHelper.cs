using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Teleports;

public enum TeleportEffectState { None, Disappearing, Invisible, Appearing }

/// <summary>Dresses renderers in the material of an effect, and gives them back their own.</summary>
public static class TeleportEffectHelper
{
    /// <summary>Returns what they wore, one material each.</summary>
    public static Material?[] AssignMaterialToAll(IReadOnlyList<Renderer> renderers, Material material)
    {
        var worn = new Material?[renderers.Count];
        for (var i = 0; i < worn.Length; i++) (worn[i], renderers[i].SharedMaterial) = (renderers[i].SharedMaterial, material);
        return worn;
    }

    public static void AssignMaterials(IReadOnlyList<Renderer>? renderers, Material?[]? materials)
    {
        if (!AreGiven(renderers, materials) || renderers!.Count != materials!.Length) return;
        for (var i = 0; i < materials.Length && materials[i] != null && renderers[i].IsAlive(); i++) renderers[i].SharedMaterial = materials[i];
    }

    /// <summary>Returns what they wore, renderer after renderer.</summary>
    public static Material?[] AssignMaterialToAllMultiMaterials(IReadOnlyList<Renderer> renderers, Material material)
    {
        var worn = new List<Material?>();
        foreach (var renderer in renderers)
        {
            worn.AddRange(renderer.SharedMaterials);
            renderer.SharedMaterials = [.. renderer.SharedMaterials.Select(_ => material)];
        }
        return [.. worn];
    }

    public static void AssignMultiMaterials(IReadOnlyList<Renderer>? renderers, Material?[]? materials)
    {
        if (!AreGiven(renderers, materials)) return;
        var index = 0;
        foreach (var renderer in renderers!)
        {
            if (!renderer.IsAlive() || index >= materials!.Length || materials[index] == null) return;
            var slots = renderer.SharedMaterials.Count;
            renderer.SharedMaterials = [.. materials.Skip(index).Take(slots).OfType<Material>()];
            index += slots;
        }
    }

    private static bool AreGiven(IReadOnlyList<Renderer>? renderers, Material?[]? materials)
    {
        if (renderers == null) EngineLog.Error("TeleportEffectHelper : Errors assigning materials. Renderers are null.");
        else if (materials == null) EngineLog.Error("TeleportEffectHelper : Errors assigning materials. Materials are null.");
        return renderers != null && materials != null;
    }
}

/// <summary>Repaints a board from bands of colour that lie side by side in its texture.</summary>
[Authored]
public sealed class TeleportColors
{
    private int _colorCount = 1;

    /// <summary>Repainted along with the board.</summary>
    private Renderer[] _effectRenderers = [];

    /// <summary>Else the bands lie above each other.</summary>
    private bool _offsetInXAxis = true;
    [NonSerialized] private Material[] _affectedMaterials = [];

    /// <summary>Each renderer gets a first material of its own, so that others keep their colour.</summary>
    public void Take(IEnumerable<Renderer> board) => _affectedMaterials = [.. board.Concat(_effectRenderers).Select(renderer => renderer.Material).OfType<Material>()];

    /// <summary>Any colour but the present one.</summary>
    public void Pick()
    {
        if (_affectedMaterials.Length == 0 || _colorCount < 2) return;
        var present = (int)MathF.Round(Present * _colorCount);
        Show((present + Base.Chance.EngineRandomGen.Range(1, _colorCount)) % _colorCount / (float)_colorCount);
    }

    public void Step()
    {
        if (_affectedMaterials.Length > 0) Show((Present + 1f / _colorCount) % 1);
    }

    public void Reset() => Show(0);

    private float Present => _offsetInXAxis ? _affectedMaterials[0].TextureOffset.X : _affectedMaterials[0].TextureOffset.Y;

    private void Show(float offset)
    {
        foreach (var material in _affectedMaterials) material.TextureOffset = _offsetInXAxis ? new(offset, 0) : new(0, offset);
    }
}
