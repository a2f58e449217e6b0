using MAVRO.App;
using MAVRO.Base.Json;
using MAVRO.Profile;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>What a killed game leaves of the player: each part as it was when it last said that it had changed and a save followed.</summary>
public sealed class LastSave
{
    private readonly Dictionary<Type, string> _texts = [];

    public void Write()
    {
        foreach (var model in AppManagers.Profiles.Current.Models.Where(model => model.Dirty))
        {
            _texts[model.GetType()] = ProfileSerializer.SerializeAsString(model);
            model.Dirty = false;
        }
    }

    /// <summary>The game is killed, and starts again.</summary>
    public void Restore()
    {
        var profile = new ProfileModel();
        profile.AssignModels([.. profile.Models.Select(Read)]);
        AppManagers.Profiles.SetActiveProfile(profile);
        AppManagers.Profiles.OnProfileLoaded.Raise(profile);
    }

    private ModelBase Read(ModelBase fresh) =>
        _texts.TryGetValue(fresh.GetType(), out var text) ? (ModelBase)JsonApi.Deserialize(text, fresh.GetType(), new() { IgnoreKeys = true })! : fresh;

    /// <summary>Killed before the save, the player claims again. Killed after it, there is nothing left to claim.</summary>
    public async Task AssertPaidOnce(Func<Task> claim, Func<int> owned)
    {
        Write();
        var before = owned();
        await claim();
        var after = owned();
        Assert.True(after > before);
        Restore();
        Assert.Equal(before, owned());
        await claim();
        Write();
        Restore();
        await claim();
        Assert.Equal(after, owned());
    }
}
