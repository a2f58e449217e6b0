using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Items;
using MAVRO.Profile;

namespace MAVRO.Economy.Sources;

/// <summary>
/// What the managers of characters and of boards share: who gives what. Who owns something is answered from here too,
/// so what the player has must be entered again after <see cref="CleanSources"/>.
/// </summary>
public abstract class ItemSourcedManager<TMap, TId> where TMap : ItemSourceMap<TId>, new() where TId : struct, IItemSkinIdentifier
{
    private readonly TMap _newSourceMap = new();

    public virtual void RemoveSource(TId identifier, ItemSource source) => _newSourceMap.Remove(identifier, source);

    /// <param name="relatedData">What it is about: a challenge, a product, an event.</param>
    public virtual void AddSource(TId identifier, ItemSource source, string relatedData = "") => _newSourceMap.Add(identifier, source, relatedData);

    public abstract TId ConvertIdToIdentifier(string id);

    public void AddSource(string id, ItemSource source, string relatedData = "") => AddSource(ConvertIdToIdentifier(id), source, relatedData);
    public void RemoveSource(string id, ItemSource source) => RemoveSource(ConvertIdToIdentifier(id), source);
    public bool HasSource(TId identifier, ItemSource source) => _newSourceMap.HasSource(identifier, source);
    public IReadOnlyList<IdentifierRelatedData<TId>> GetFromSource(ItemSource source) => _newSourceMap.Get(source);
    public bool IsOwned(string id) => IsOwned(ConvertIdToIdentifier(id));
    public bool IsOwned(TId identifier) => HasSource(identifier, ItemSource.Owned);

    /// <summary>Before new game data is worked out.</summary>
    public void CleanSources() => _newSourceMap.Clean();

    /// <summary>Without the related data. For the items of one catalogue entry, which are for sale together.</summary>
    protected void AddToMap(TId identifier, ItemSource source) => _newSourceMap.Add(identifier, source, "");

    /// <summary>What the player has and what is on offer is worked out anew with every profile and all new game data.</summary>
    protected void FollowProfilesAndGameData(Action addSources, Action<ProfileModel> onProfileMerged, Action buildAvailable)
    {
        AppManagers.Profiles.OnProfileLoaded.Add(_ => addSources());
        AppManagers.Profiles.OnProfileMerged.Add(onProfileMerged);
        GameDataManager.Instance.OnPreGameDataProcessed.Add(CleanSources);
        GameDataManager.Instance.OnGameDataProcessed.Add(addSources);
        GameDataManager.Instance.OnPostGameDataProcessed.Add(buildAvailable);
    }
}
