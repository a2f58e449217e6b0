using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;

namespace MAVRO.Accounts.Friends;

/// <summary>The face of a player. Who has shown none gets one of the couriers', always the same; whoever plays here gets that of their own.</summary>
public sealed class ProfileImageLoaderWidget : Component
{
    private const string Portraits = "pictures/faces/";

    [Authored] private ImageLoader _assetLoader;

    /// <summary>They are loaded with the screen: a run must not wait for a face.</summary>
    [Authored] private Sprite[] _fallbackImages = [];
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
        var fallback = GetFallbackImage(_metaPlayer);
        if (AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook) && _metaPlayer is { ProfilePictureUrl: { Length: > 0 } address, uid: not null })
        {
            _assetLoader.RegisterAssetFallback(_metaPlayer.GetProfilePictureId(), fallback);
            _assetLoader.RequestExternal(_metaPlayer.GetProfilePictureId(), address);
        }
        else _assetLoader.Request(fallback);
    }

    public void ReleaseImageLoad()
    {
        _assetLoader.Clean();
        _assetLoader.CleanFallbacks();
    }

    protected override void OnDestroyed() => ReleaseImageLoad();

    private string GetFallbackImage(MetaPlayer player) =>
        player is DefaultLeaderboardMetaPlayer && Portraits + player.Name!.ToLowerInvariant() is var own && GameContent.Library.Has(own + ".png") ? own // somebody whom everybody knows
        : Portraits + (player.IsMe || _fallbackImages.Length == 0 ? AppManagers.Characters.SelectedCharacter.Character : _fallbackImages[player.FakeDataIndex % _fallbackImages.Length].Name);
}
