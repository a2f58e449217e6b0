/*
 * Chooses and loads the picture of one player. SetData releases the former load, keeps the new
 * player and calls LoadImage, which prefers a picture from the provider, then a face already in
 * memory, then a portrait requested by name. GetFallbackImage supplies the name for the last two
 * and for the fallback of the first.
 */
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.Rankings;

/// <summary>The face of a player. Who has shown none gets one of the couriers', always the same; whoever plays here gets that of their own.</summary>
public sealed class ProfileImageLoaderWidget : Component
{
    private const string Portraits = "pictures/faces/";

    [Authored] private ImageLoader _assetLoader;

    [Authored] private PlayerFaces _faces;
    private MetaPlayer? _metaPlayer;

    public void SetData(MetaPlayer player)
    {
        ReleaseImageLoad();
        _metaPlayer = player;
        LoadImage();
    }

    public void LoadImage()
    {
        if (_metaPlayer == null) return;
        if (AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook) && _metaPlayer.uid != null && _metaPlayer.GetProfilePictureUrl() is { Length: > 0 } address)
        {
            // Registered under the same id before the request goes out, so the loader knows the
            // substitute from the start.
            _assetLoader.RegisterAssetFallback(_metaPlayer.GetProfilePictureId(), Portraits + GetFallbackImage(_metaPlayer));
            _assetLoader.RequestExternal(_metaPlayer.GetProfilePictureId(), address);
        }
        else if (FindLoaded(GetFallbackImage(_metaPlayer)) is { } face) _assetLoader.ShowLoaded(face);
        else _assetLoader.Request(Portraits + GetFallbackImage(_metaPlayer));
    }

    public void ReleaseImageLoad()
    {
        _assetLoader.Clean();
        _assetLoader.CleanFallbacks();
    }

    protected override void OnDestroyed() => ReleaseImageLoad();

    /// <returns>The name of the picture.</returns>
    private string GetFallbackImage(MetaPlayer player)
    {
        // Returns the name as the sprite spells it, since the search ignores case.
        if (player is DefaultLeaderboardMetaPlayer && FindLoaded(player.Name!) is { } own) return own.Name; // somebody whom everybody knows
        // The check for an empty list also keeps the remainder below from dividing by zero.
        if (player.IsMe || _faces.Others.Length == 0) return AppManagers.Characters.SelectedCharacter.Character ?? "";
        // The same index gives the same face: with 5 faces, index 12 gives number 2.
        return _faces.Others[player.FakeDataIndex % _faces.Others.Length].Name;
    }

    /// <summary>
    /// Others is searched first and wins if both hold the name.
    /// </summary>
    private Sprite? FindLoaded(string name) => Find(_faces.Others, name) ?? Find(_faces.Own, name);

    private static Sprite? Find(Sprite[] faces, string name)
    {
        foreach (var face in faces)
            if (face.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return face;
        return null;
    }
}
