namespace MAVRO.Track.Mutators;

/// <summary>A scene that loads what changes of its runs need.</summary>
public interface IMutatorScene
{
    /// <param name="required">No run begins without it.</param>
    void AddMutatorAsset<T>(string assetId, bool required) where T : EngineObject;

    /// <summary>Loads it together with the city, and calls the mutator when both are there.</summary>
    void AddThemeDependedAsset<T>(string assetId, IThemedAssetMutator mutator) where T : EngineObject;
}

public interface IThemedAssetMutator
{
    /// <summary>The city and all that was asked for are loaded.</summary>
    void EnableForTheme();
}
