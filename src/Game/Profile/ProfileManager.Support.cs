using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile;

/// <summary>For those who help a player, or look for a fault.</summary>
public sealed partial class ProfileManager
{
    public string GenerateRemoteData(ProfileModel profile) => _remoteProvider.GenerateRemoteData(profile);
    public ProfileModel? GenerateRemoteProfile(int version, string data) => _remoteProvider.GenerateRemoteProfile(version, data);

    /// <summary>Also what older programs left, which would be taken over at the next start.</summary>
    public void DeleteAll()
    {
        DeleteLocal();
        DeleteLegacy();
        DeleteDrakko();
    }

    public void DeleteLocal() => _localProvider.Delete();
    public void DeleteLegacy() => _legacyProvider.Delete();
    public void DeleteDrakko() => _drakkoProvider.Delete();

    /// <summary>Puts a profile in the place of this device's. The next start reads it.</summary>
    /// <param name="text">As the backend keeps it. The data of a part may also stand there as an object. Throws for anything else, and changes nothing.</param>
    public void ImportLatestFrom(string text)
    {
        var files = new ProfileModel().Models.ToDictionary(model => model.Identifier, model => model.FileName);
        var parts = JsonApi.DeserializeDom(text) as JsonDict ?? throw new FormatException("The text is no JSON object.");
        var contents = new Dictionary<string, string>();
        foreach (var (identifier, value) in parts)
        {
            if (!files.TryGetValue(identifier, out var file))
            {
                EngineLog.Info("Missing file for: " + identifier);
                continue;
            }
            var part = value as JsonDict ?? throw new FormatException($"What stands under {identifier} is no part of a profile.");
            var data = part.GetString("data") is { Length: > 0 } written ? written : part.GetDict("data").Serialize();
            contents[file] = ProfileSerializer.SerializeAsString(new ModelStoredData { Version = part.GetInt("version"), Data = data });
        }
        _localProvider.Replace(contents);
    }
}
