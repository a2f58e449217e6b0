using MAVRO.Engine.Drawing;
using MAVRO.Run.Scoring;

namespace MAVRO.Content.Visuals;

/// <summary>How a thing looks on a screen: flat, and as a model.</summary>
public interface IItemVisualSet
{
    Sprite? Icon { get; }
    SceneObject? MenuModel { get; }
}

/// <summary>A picture and a model that content names itself, so they are always there.</summary>
[Authored]
public sealed class ItemVisualSet : IItemVisualSet
{
    private readonly Sprite? _icon;
    private readonly SceneObject? _menuModel;

    public Sprite? Icon => _icon;
    public SceneObject? MenuModel => _menuModel;
}

/// <summary>The looks of something that has an id: a trophy, a box.</summary>
public class IDReferencedItemVisuals : DataAsset
{
    [Authored] public string ID { get; set; } = "";
    [Authored] public ItemVisualSet ItemVisualSet { get; set; } = new();

    public Sprite? GetIcon() => ItemVisualSet.Icon;
    public SceneObject? GetMenuModelTemplate() => ItemVisualSet.MenuModel;
}

public sealed class TrophyVisuals : IDReferencedItemVisuals;
public sealed class LootboxVisuals : IDReferencedItemVisuals;

/// <summary>The look of a score multiplier, by its kind and by the id that rewards give it.</summary>
[Authored]
public sealed class ScoreMultiplierItemVisual
{
    public ScoreMultiplierType ScoreMultiplierType;
    public ItemVisualSet VisualSet = new();
    public string Id = "";
}
