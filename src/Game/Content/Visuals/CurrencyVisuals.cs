/*
 * Answers from authored fields alone, so nothing is loaded and the base's empty PreloadAssets and
 * CleanupAssets serve as they are.
 */
using MAVRO.Engine.Drawing;

namespace MAVRO.Content.Visuals;

/// <summary>A currency whose pictures are always there.</summary>
public sealed class CurrencyVisuals : BaseCurrencyVisuals
{
    [Authored] private readonly Sprite? _icon;
    /// <summary>
    /// Order counts: GetPackVisuals takes the first pack in range, else the last where the amount
    /// exceeds it.
    /// </summary>
    [Authored] private readonly List<CurrencyPackVisuals> _packs = [];

    public override Sprite? Icon => _icon;
    public override int PackCount => _packs.Count;
    public override BaseCurrencyPackVisuals GetPack(int index) => _packs[index];
}

[Authored]
public sealed class CurrencyPackVisuals : BaseCurrencyPackVisuals
{
    private readonly ItemVisualSet _itemVisualSet = new();

    public override IItemVisualSet ItemVisualSet => _itemVisualSet;
}
