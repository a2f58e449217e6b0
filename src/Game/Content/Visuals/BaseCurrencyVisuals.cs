using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.UI.Widgets;

namespace MAVRO.Content.Visuals;

/// <summary>How an amount of a currency looks: a few coins are a pile, many a sack.</summary>
[Authored]
public abstract class BaseCurrencyPackVisuals
{
    /// <summary>For amounts above the first number, up to the second.</summary>
    public int From;

    /// <inheritdoc cref="From"/>
    public int To = 100;

    public IntInterval CurrencyRange => new(From, To);

    public abstract IItemVisualSet ItemVisualSet { get; }

    public bool IsInRange(int amount) => amount > From && amount <= To;
    public Sprite? GetIcon() => ItemVisualSet.Icon;
    public SceneObject? GetMenuModelTemplate() => ItemVisualSet.MenuModel;
}

/// <summary>How a currency looks.</summary>
public abstract class BaseCurrencyVisuals : DataAsset
{
    [Authored] public CurrencyType Type { get; set; }

    /// <summary>What stands around an amount of it, where the usual is not right.</summary>
    [Authored] public string CustomFormat { get; set; } = "";
    [Authored] public bool ShowIconWithAmount { get; set; }

    public abstract Sprite? Icon { get; }
    public abstract int PackCount { get; }

    public abstract BaseCurrencyPackVisuals GetPack(int index);

    /// <summary>Loads what has to be loaded, and says so with the type when all is there.</summary>
    public virtual void PreloadAssets(Action<CurrencyType>? done) { }
    public virtual void CleanupAssets() { }

    /// <summary>Amounts beyond all packs look like the largest. None for an amount below the first.</summary>
    public BaseCurrencyPackVisuals? GetPackVisuals(int amount)
    {
        for (var i = 0; i < PackCount; i++)
            if (GetPack(i).IsInRange(amount)) return GetPack(i);
        return PackCount > 0 && GetPack(PackCount - 1) is var largest && largest.To < amount ? largest : null;
    }
}
