/*
 * Keeps the list of characters for menus, decides who runs, and records by which sources each
 * outfit can be had. Three things are brought together: the inventory of the current profile, the
 * catalogue from the game data, and one cached AvailableCharacter for each id, which Prepare
 * refreshes from both. Initialize passes on the handlers that add sources, follow a merge and
 * rebuild the list. A selection is corrected against the catalogue, stored and then announced.
 * After a run, ConsumeExpirable ends loans and brings the former runner back.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Profile;

namespace MAVRO.Economy.Characters;

/// <summary>Knows the characters and outfits that the player has or can get, and who runs.</summary>
public partial class CharactersManager : ItemSourcedManager<CharacterItemSourceMap, CharacterOutfitIdentifier>
{
    public const string CharactersProductGroupId = "characters";
    private const string DefaultCharacter = "pellor";

    private readonly AvailableItems<CharacterItemSourceMap, CharacterOutfitIdentifier, AvailableCharacter> _available;
    /// <summary>
    /// Rebuilding the list reuses these objects, so a screen that holds one sees the new data and
    /// state.
    /// </summary>
    private readonly Dictionary<string, AvailableCharacter> _characterCache = [];

    public ListenerList<Action<CharacterOutfitIdentifier>> OnSelectedCharacterChanged { get; } = new();
    public ListenerList<Action<CharacterOutfitIdentifier, RewardOrigin>> OnCharacterAdded { get; } = new();
    public ListenerList<Action<CharacterOutfitIdentifier, RewardOrigin>> OnOutfitAdded { get; } = new();
    public ListenerList<Action> OnAvailableCharactersRefreshed { get; } = new();

    public CharacterOutfitIdentifier SelectedCharacter => Inventory.SelectedCharacter;

    /// <summary>
    /// Read anew at each use, so that after a change of profile nothing still points at the old
    /// inventory.
    /// </summary>
    private static CharactersInventoryModel Inventory => AppManagers.Profiles.Current.Characters;
    private static CharacterDataCollection? Catalogue => GameDataManager.Instance.Characters;

    public CharactersManager()
    {
        _available = new(this, Prepare, IsDrawn, "Wrong character id in list ");
        // Ties rewards of the character type to this manager: they are granted through
        // AddCharacter and offered while the base says they aren't owned.
        RewardKind.Add(RewardType.Character, new()
        {
            Named = typeof(CharacterData),
            Knows = IsKnown,
            IsConsumable = false,
            Give = (reward, origin) => AddCharacter(reward.GetCharacterOutfitId(), origin),
            IsAvailable = reward => !IsOwned(reward.GetCharacterOutfitId()),
            IsOwned = reward => Inventory.HasOutfit(reward.GetCharacterOutfitId()),
            GetName = GetRewardName
        });
    }

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize() => FollowProfilesAndGameData(AddDefaultCharactersSources, HandleOnProfileMerged, BuildAvailableCharacters);

    public IReadOnlyList<AvailableCharacter> GetAvailableCharacters() => _available.All;
    public AvailableCharacter? GetCharacter(string? id) => _available.Find(id);
    public AvailableCharacter? GetSelectedCharacter() => GetCharacter(SelectedCharacter.Character);
    public bool IsAvailable(string? id) => GetCharacter(id) != null;
    /// <summary>
    /// Without an outfit it is enough that the character itself is available.
    /// </summary>
    public bool IsAvailable(string? id, string? outfit) => GetCharacter(id) is { } item && (string.IsNullOrEmpty(outfit) || item.IsOutfitAvailable(outfit));
    /// <summary>
    /// Compares the outfit's text as it is, so an empty outfit and "default" are not the same here,
    /// unlike in Equals.
    /// </summary>
    public bool IsSelected(string? id, string? outfit) => SelectedCharacter.Character == id && SelectedCharacter.Outfit == outfit;
    public static bool IsShowingDefaultSkin(AvailableCharacter item, string? outfit) => item.GetSkinId(0) == outfit;
    public static CharacterOutfitIdentifier GetDefaultCharacter() => CharacterOutfitIdentifier.DefaultFromCharacter(DefaultCharacter);
    public string GetDefaultOutfit(string? id) => GetCharacter(id)?.Data.GetDefaultOutfitId() ?? CharacterOutfitIdentifier.DefaultCharacterOutfit;
    public override CharacterOutfitIdentifier ConvertIdToIdentifier(string id) => CharacterOutfitIdentifier.FromID(id);

    public CharacterOutfitIdentifier GetFirstAvailableCharacterIdentifier(IEnumerable<string> ids)
    {
        // The order of the ids decides. If none of them is available, the error is logged and the
        // caller gets None.
        foreach (var id in ids)
            if (GetCharacter(id) is { } item) return new(item.ID, item.GetLastSelectedOutfitOrDefault);
        EngineLog.Error("GetFirstAvailableCharacterIdentifier: No characters available!");
        return CharacterOutfitIdentifier.None;
    }

    /// <summary>A character that is hunted need not be available yet.</summary>
    public CharacterOutfitIdentifier GetHuntCharacterBundle(string id) =>
        GetCharacter(id) is { } item ? new(item.ID, item.GetLastSelectedOutfitOrDefault) : new(id, Catalogue!.GetCharacter(id)!.GetDefaultOutfitId());

    public void SelectCharacter(AvailableCharacter item) => SelectCharacter(item.ID, item.GetLastSelectedOutfitOrDefault);
    public void SelectCharacter(string? character, string? outfit) => SelectCharacter(new CharacterOutfitIdentifier(character, outfit));
    public void SelectDefaultCharacter() => SelectCharacter(GetDefaultCharacter());

    /// <summary>Who runs from now on. For one that doesn't exist the first character, for an outfit that doesn't exist the first outfit.</summary>
    public void SelectCharacter(CharacterOutfitIdentifier identifier)
    {
        // Choosing the same again stores nothing and raises nothing. An empty outfit and "default"
        // count as the same.
        if (identifier.Equals(SelectedCharacter)) return;
        // The character must be put right first, since the outfit is then looked up in the data of
        // whoever is left.
        if (Catalogue?.GetCharacter(identifier.Character) == null) identifier = GetDefaultCharacter();
        // An empty outfit isn't found either, so it is replaced by the id of the first one before
        // anything is stored.
        if (Catalogue?.GetCharacter(identifier.Character) is { } data && data.GetOutfit(identifier.Outfit) == null)
            identifier.Outfit = data.GetDefaultOutfitId();
        Inventory.SelectCharacterOutfit(identifier);
        // For a character the inventory doesn't have, the new state lives on the item alone and is
        // replaced when State is next read from the inventory.
        if (GetCharacter(identifier.Character) is { } item) (item.State ??= new()).LastSelectedOutfit = identifier.Outfit;
        OnSelectedCharacterChanged.Raise(identifier);
    }

    /// <summary>After a run: what was lent for it goes back, and whoever ran before runs again.</summary>
    public void ConsumeExpirable()
    {
        var inventory = Inventory;
        // Does nothing unless a permanent runner is remembered.
        inventory.CleanExpiredTemporaryCharacters(AppCore.Time.ClientUnixTime);
        // The selection is still there, either owned or lent with time or runs left, so nobody has
        // to change.
        if (inventory.OwnsSelectedOutfit()) return;
        var lent = inventory.SelectedCharacter;
        if (GetCharacter(lent.Character) is { } item)
        {
            // If the whole character expired this becomes null; if just an outfit did, the state
            // without that outfit.
            item.State = inventory.GetCharacter(lent.Character);
            item.ClearSourceFrom(ItemSource.Owned, lent.Outfit);
        }
        // Needs the lent identifier, so it must use the one read before the selection changes.
        RemoveSource(lent, ItemSource.Tryable);
        // Taken out before the field is cleared. Clearing it makes the next clean-up stop at once,
        // until another loan is selected. Selecting the former runner comes last, when the loan's
        // traces are gone, and raises the change for listeners.
        var former = inventory.LastPermanentSelectedCharacter;
        inventory.LastPermanentSelectedCharacter = CharacterOutfitIdentifier.None;
        SelectCharacter(former);
    }

    /// <summary>All outfits of a character are for sale as soon as there is any way to it.</summary>
    public override void AddSource(CharacterOutfitIdentifier identifier, ItemSource source, string relatedData = "")
    {
        // Every outfit gets the purchase source, whichever one was named. A character the
        // catalogue doesn't know skips the loop, and just the named source is recorded.
        foreach (var outfit in Catalogue?.GetCharacter(identifier.Character)?.Outfits ?? [])
        {
            AddToMap(new(identifier.Character, outfit.ID), ItemSource.Purchase);
            // Tokens unlock outfits one after the other, so this source holds for all of them and
            // not just for the one named.
            if (source == ItemSource.Tokens) AddToMap(new(identifier.Character, outfit.ID), ItemSource.Tokens);
        }
        base.AddSource(identifier, source, relatedData);
    }

    /// <summary>With the last way to it, a character leaves the menus.</summary>
    public override void RemoveSource(CharacterOutfitIdentifier identifier, ItemSource source)
    {
        base.RemoveSource(identifier, source);
        _available.RemoveSource(identifier, source);
    }

    public void AddAvailableCharacter(string character, string outfit, ItemSource source, string relatedData) => _available.Show(new(character, outfit), source, relatedData);
    public void RemoveAvailableCharacterIfEmpty(string character, string outfit) => _available.RemoveIfEmpty(new(character, outfit));

    /// <summary>Makes the list of those that menus show anew.</summary>
    public void BuildAvailableCharacters()
    {
        // The list must be complete before the event, as listeners will read it.
        _available.Build();
        OnAvailableCharactersRefreshed.Raise();
    }

    /// <summary>
    /// Looks for the default outfit's menu picture, such as "outfits/pellor_default_menu". Other
    /// outfits are not checked.
    /// </summary>
    private static bool IsDrawn(string id) => GameContent.Library.Has($"outfits/{id}_default_menu");

    private static bool IsKnown(RewardItemData reward)
    {
        var id = reward.GetCharacterOutfitId();
        // An outfit that is empty or "default" needs no entry of that name in the data; any other
        // must be found there.
        return Catalogue?.GetCharacter(id.Character) is { } known && (string.IsNullOrEmpty(id.Outfit) || id.IsDefault || known.GetOutfit(id.Outfit) != null);
    }

    private static string GetRewardName(RewardItemData reward)
    {
        var id = reward.GetCharacterOutfitId();
        return id.IsDefault ? LocalizationHelper.GetCharacterName(id.Character!) : LocalizationHelper.GetOutfitName(id.Character!, id.Outfit!);
    }

    /// <summary>One item for each character, for ever: screens hold on to them.</summary>
    private AvailableCharacter? Prepare(string? id)
    {
        // Null tells the caller that the catalogue has no such character; InsertCharacter turns
        // this into an exception.
        if (Catalogue?.GetCharacter(id) is not { } data) return null;
        // Made once for each id; after that the data and state are just set anew on the same
        // object.
        if (!_characterCache.TryGetValue(data.ID, out var item)) _characterCache[data.ID] = item = new() { Data = data };
        (item.Data, item.State) = (data, Inventory.GetCharacter(data.ID));
        // Comes after Data is set, because it goes through the outfits of that data.
        item.Initialize(GameDataManager.Instance.Products);
        return item;
    }

    private void AddDefaultCharactersSources()
    {
        // Needs both the profile and the game data, and does nothing while either is missing.
        if (AppManagers.Profiles.Current is not { } profile || Catalogue is not { } catalogue) return;
        AddOwnedCharacters();
        var special = catalogue.DefaultCharacters;
        foreach (var id in special.StartingCharacterIDs) AddSource(id, ItemSource.Default);
        foreach (var id in special.TokenCharacterIds) AddSource(id, ItemSource.Tokens);
        if (special.FirstIAPCharacterID is { Length: > 0 } first) AddSource(first, ItemSource.FirstIAP);
        // The Facebook character is given a source only if the profile allows social rewards and
        // the provider is allowed.
        var canConnect = profile.AllowsSocialRewards && AppManagers.Auth.IsSocialProviderAllowed(AuthProvider.Facebook);
        if (special.FacebookLoginCharacterID is { Length: > 0 } social && canConnect) AddSource(social, ItemSource.FacebookLogin);
    }

    private void AddOwnedCharacters()
    {
        foreach (var (id, entry) in Inventory.OwnedCharacters)
        {
            foreach (var outfit in entry.Value.OwnedOutfits)
            {
                var identifier = new CharacterOutfitIdentifier(id, outfit.Value);
                // A lent character makes all its outfits tryable, even those without an expiry of
                // their own. In a permanent character just the lent outfits are.
                AddSource(identifier, Inventory.IsTemporaryOwnership(identifier) ? ItemSource.Tryable : ItemSource.Owned);
            }
        }
    }

    private void HandleOnProfileMerged(ProfileModel _)
    {
        // The merged inventory may hold more than before, so its sources are recorded first and
        // the list is then extended from them. Purchase is shown as well, because AddSource gives
        // that source to every outfit of a character.
        AddOwnedCharacters();
        _available.ShowFrom(ItemSource.Owned);
        _available.ShowFrom(ItemSource.Purchase);
    }
}
