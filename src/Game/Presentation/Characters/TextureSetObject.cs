/*
 * Swaps the texture on chosen renderers of a character and gives the old look back. SetTexture
 * makes a TextureSetObject, which records the materials of each renderer before it paints them.
 * RestoreTexture needs that same object to put them on again. Records are kept by flag, so a
 * renderer that was passed over when painting is passed over when restoring.
 */
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

[Flags] public enum CharacterGraphicsRendererFlag { None, Main = 1, Head = 2, Outfit = 4 }

/// <summary>What a change of texture replaced, to give it back.</summary>
public sealed class TextureSetObject(CharacterGraphicsRendererFlag flags)
{
    private readonly Dictionary<CharacterGraphicsRendererFlag, (Material Worn, Texture? Texture)[]> _originals = [];
    private readonly List<Material> _clonedMaterials = [];

    public CharacterGraphicsRendererFlag Flags => flags;

    internal void Replace(CharacterGraphicsRendererFlag flag, Renderer renderer, Texture texture)
    {
        // Flags combine as bits: Head and Outfit make 6, which leaves out Main at 1. A renderer
        // without a live mesh is passed over as well.
        if (!flags.HasFlag(flag) || !renderer.Mesh.IsAlive()) return;
        // Has to be recorded before the next step, which overwrites the texture of instance
        // materials. A shared material needs no texture noted, as its clone takes the paint.
        _originals[flag] = [.. renderer.SharedMaterials.Select(worn => (worn, worn.IsInstance ? worn.Texture : null))];
        renderer.SharedMaterials = [.. renderer.SharedMaterials.Select(worn => Paint(worn, texture))];
    }

    internal void Restore(CharacterGraphicsRendererFlag flag, Renderer renderer)
    {
        if (!_originals.TryGetValue(flag, out var originals)) return;
        // Painted instances need their own texture back; shared materials return unchanged with
        // the list below.
        foreach (var (worn, texture) in originals)
            if (texture != null) worn.Texture = texture;
        renderer.SharedMaterials = [.. originals.Select(original => original.Worn)];
    }

    /// <summary>A material that belongs to one renderer is painted itself; a shared one gets a stand-in.</summary>
    private Material Paint(Material worn, Texture texture)
    {
        var painted = worn;
        if (!worn.IsInstance) _clonedMaterials.Add(painted = worn.Clone());
        painted.Texture = texture;
        return painted;
    }
}

public sealed partial class CharacterGraphics
{
    /// <summary>Paints parts of the character with another texture. <see cref="RestoreTexture"/> undoes it.</summary>
    public TextureSetObject SetTexture(Texture texture, CharacterGraphicsRendererFlag flags)
    {
        var swap = new TextureSetObject(flags);
        swap.Replace(CharacterGraphicsRendererFlag.Head, _headRenderer, texture);
        swap.Replace(CharacterGraphicsRendererFlag.Main, _mainRenderer, texture);
        swap.Replace(CharacterGraphicsRendererFlag.Outfit, _outfitRenderer, texture);
        return swap;
    }

    public void RestoreTexture(TextureSetObject swap)
    {
        swap.Restore(CharacterGraphicsRendererFlag.Head, _headRenderer);
        swap.Restore(CharacterGraphicsRendererFlag.Main, _mainRenderer);
        swap.Restore(CharacterGraphicsRendererFlag.Outfit, _outfitRenderer);
    }
}
