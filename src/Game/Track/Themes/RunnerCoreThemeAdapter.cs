/*
 * Keeps the lists of models that a theme builds for each type and hands them out; Variant then
 * picks one model from such a list. When the theme's Changes has moved on, the next access builds
 * the lists anew, while lists handed out earlier keep the old models.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;

namespace MAVRO.Track.Themes;

/// <summary>Answers which models a city has, as chunks ask for them.</summary>
public sealed class RunnerCoreThemeAdapter(Theme theme)
{
    private Dictionary<ThemedAssetType, IReadOnlyList<ThemedAsset>> _themeCacheData = theme.BuildCache();
    private int _changes = theme.Changes;

    private Dictionary<ThemedAssetType, IReadOnlyList<ThemedAsset>> Models
    {
        get
        {
            if (_changes != theme.Changes) (_themeCacheData, _changes) = (theme.BuildCache(), theme.Changes);
            return _themeCacheData;
        }
    }

    /// <summary>
    /// A type the city lacks gives an empty list, for which Variant logs an error and returns null.
    /// </summary>
    public IReadOnlyList<ThemedAsset> RequestAssets(ThemedAssetType type) => Models.GetValueOrDefault(type, []);

    public void SetBlockPreloadAmounts(InstancePool pool, int times = 1)
    {
        // A type with a preload amount of 4 and times of 2 asks for 8 of each of its models.
        foreach (var (type, templates) in Models)
            foreach (var template in templates) pool.CreateAndSetPreloadAmount(template.Transform, type.PreloadAmount * times);
    }
}

public static class ThemedAssetExtensions
{
    /// <summary>The model of that number, or any if there is none of it.</summary>
    public static ThemedAsset? Variant(this IReadOnlyList<ThemedAsset>? models, int variant, MavroRandom? random)
    {
        if (models is not { Count: > 0 })
        {
            EngineLog.Error("The asset array is invalid. The downloaded content may be incomplete");
            return null;
        }
        // Of three models, 0 to 2 name one directly, while -1 or 3 leads to a random draw.
        return models[variant >= 0 && variant < models.Count ? variant : (random ?? EngineRandomGen.DefaultRandom).Range(0, models.Count)];
    }
}
