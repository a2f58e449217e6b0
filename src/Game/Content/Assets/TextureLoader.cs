/*
 * Puts textures into a RawImage when PictureLoader calls Show, and does nothing where no image is
 * set.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Content.Assets;

/// <inheritdoc/>
public sealed class TextureLoader : PictureLoader<Texture>
{
    [Authored] private RawImage? _image;

    protected override Graphic? Picture => _image;

    protected override void Show(Texture? picture)
    {
        if (_image != null) _image.Texture = picture;
    }
}
