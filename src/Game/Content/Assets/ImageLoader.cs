/*
 * Puts sprites into an Image when PictureLoader calls Show; the static variant requests its
 * authored id whenever it is enabled.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Content.Assets;

/// <inheritdoc/>
public class ImageLoader : PictureLoader<Sprite>
{
    [Authored] private Image? _image;

    protected override Graphic? Picture => _image;

    protected override void Show(Sprite? picture)
    {
        if (_image != null) _image.Sprite = picture;
    }
}

/// <summary>Shows the one picture that content names.</summary>
public sealed class StaticImageLoader : ImageLoader
{
    [Authored] private string _imageId = "";

    protected override void OnInnerEnabled()
    {
        // An empty id requests nothing, and there is no fallback picture.
        if (_imageId.Length > 0) Request(_imageId, null);
    }
}
