/*
 * Copies the chosen dimensions from the source rectangle on each update, and does nothing while
 * either rectangle is missing.
 */
using MAVRO.Base.Components;
using MAVRO.Engine.UI;

namespace MAVRO.UI.Widgets;

/// <summary>Is as wide or as high as another rectangle.</summary>
public sealed class CopyRect : CacheBehavior
{
    [Authored] private Rect _sourceRect;
    [Authored] private bool _copyWidth, _copyHeight;

    protected override void OnUpdate()
    {
        if (rectTransform is not { } own || !_sourceRect.IsAlive()) return;
        // Differences of up to 0.001 are left alone, so equal sizes cause no write.
        if (_copyWidth && MathF.Abs(own.Width - _sourceRect.Width) > 0.001f) own.Width = _sourceRect.Width;
        if (_copyHeight && MathF.Abs(own.Height - _sourceRect.Height) > 0.001f) own.Height = _sourceRect.Height;
    }
}
