using System.Text;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Content.Remote;
using MAVRO.Economy.Promotions;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Economy;

/// <summary>A new player with the real game data, whom all managers know.</summary>
public sealed class Household : IDisposable
{
    private static bool _areManagersListening;

    public Household()
    {
        _ = GameContent.Library;
        GameDataManager.Instance.SetDataObject(ReadGameData(), "", isRemote: false);
        AppManagers.Profiles.SetActiveProfile(new());
        AppManagers.Profiles.ConfigureAsNewProfile();
        if (!_areManagersListening)
        {
            AppManagers.Scheduler.Initialize();
            AppManagers.Shop.Initialize();
            AppManagers.Boards.Initialize();
            AppManagers.Characters.Initialize();
            _areManagersListening = true;
        }
        DataProcessor.ProcessData();
    }

    public static ProfileModel Profile => AppManagers.Profiles.Current;

    /// <summary>Another device with the same progress has changed this much of it, and what it sent comes in.</summary>
    public static async Task MergeFromElsewhere(Action<ProfileModel> change)
    {
        var other = AppManagers.Profiles.GenerateRemoteProfile(2, AppManagers.Profiles.GenerateRemoteData(Profile))!;
        other.CloudSync.LastSync = Guid.NewGuid().ToString();
        change(other);
        Assert.True(await AppManagers.Profiles.TryToMerge(other));
    }

    /// <summary>As the game data has it, so that a new price breaks no test.</summary>
    public static int PriceOf(string product) => GameDataManager.Instance.Products!.GetProduct(product)!.Cost!.Value;

    public void Dispose()
    {
        GameDataManager.Instance.SetDataObject(new(), "", isRemote: false);
        AppManagers.SeasonHunt.ForceRefresh(); // none is on any more
    }

    private static VantorGameData ReadGameData()
    {
        var documents = new JsonDict();
        foreach (var path in Directory.GetFiles(Path.Combine(AppFolders.Shipped, "gamedata")))
        {
            var json = DownloadedContent.Instance.Find("data/gamedata/" + Path.GetFileName(path)) ?? File.ReadAllBytes(path);
            documents[Path.GetFileNameWithoutExtension(path)] = JsonApi.DeserializeDom(Encoding.UTF8.GetString(json));
        }
        return JsonApi.ReflectionDeserializeDom<VantorGameData>(documents)!;
    }
}
