/*
 * Colours single thumbnails, rows of them and the ground they lie on. Rows and labels may come
 * after the colours, so two of the receivers can paint again from the last block through
 * ApplyLatestColorData.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.UI.Schemas;

public sealed class ThumbnailColorReceiver : BlockColorReceiver<ThumbnailColorData>
{
    [Authored] private Image? _baseBg, _glowBg;
    [Authored] private GradientImageEffect? _gradientBg;
    [Authored] private Label? _text;

    protected override void Paint(ThumbnailColorData data)
    {
        ApplyColor(_baseBg, data.BaseColor);
        ApplyGradients(_gradientBg, data.GradientTop, data.GradientBottom);
        ApplyColor(_glowBg, data.Glow);
        ApplyFontStyle(_text, data.TextFontData);
    }
}

/// <summary>Passes its colours on to a row of thumbnails, also to those that come later.</summary>
public sealed class ThumbnailsColorReceiver : UIElementColorReceiver
{
    [Authored] private List<UIElementColorReceiver> _thumbnailColorReceivers = [];

    private ColorData? _latestColorData;

    public override void ApplyColorData(ColorData? data)
    {
        // Null is kept too, and makes ApplyLatestColorData do nothing until new colours come.
        _latestColorData = data;
        foreach (var receiver in _thumbnailColorReceivers) receiver.ApplyColorData(data);
    }

    public void ApplyLatestColorData()
    {
        if (_latestColorData != null) ApplyColorData(_latestColorData);
    }

    /// <summary>
    /// Only swaps the list and paints nothing; call ApplyLatestColorData afterwards to colour the
    /// new row. The list is not copied, so later additions by the caller count as well.
    /// </summary>
    public void SetColorReceivers(List<UIElementColorReceiver> receivers) => _thumbnailColorReceivers = receivers;
}

/// <summary>A ground with labels that are made at run time.</summary>
public sealed class ThumbnailsContainerColorReceiver : BlockColorReceiver<ThumbnailColorData>
{
    [Authored] private Image? _baseBg;

    private IReadOnlyList<Label>? _texts;

    public void SetTextReceivers(IReadOnlyList<Label> texts)
    {
        _texts = texts;
        ApplyLatestColorData();
    }

    public void ApplyLatestColorData()
    {
        // Colours and labels may come in either order: whichever is first stops here, and the
        // second paints. The ground waits for the labels too, though an empty list is enough.
        if (_data == null || _texts == null) return;
        ApplyColor(_baseBg, _data.BaseColor);
        foreach (var text in _texts) ApplyFontStyle(text, _data.TextFontData);
    }

    /// <summary>
    /// Reads _data and not the parameter, so _data must already hold the block when Paint is
    /// called.
    /// </summary>
    protected override void Paint(ThumbnailColorData data) => ApplyLatestColorData();
}
