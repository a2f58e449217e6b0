using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Powers;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.Preview;

/// <summary>Shows a screen as the game would, to somebody who has played for a while, in front of the city.</summary>
public sealed class ScreenPreview : Component
{
    private static int _visualsId;

    private Slice? _slice;

    public static SceneObject Show(Slice template)
    {
        AddCity();
        AddVisuals();
        GameContent.Library.Get<SceneObject>("ui/root").Copy(); // whom screens ask for other screens
        var slice = template.SceneObject.Copy().Get<Slice>()!;
        slice.SetNavigationContext(SampleInfos.For(template));
        slice.Initialize();
        slice.PrepareShow();
        slice.SetRenderingDepth(10);
        slice.EnableCameras();
        slice.ViewFullyShown();
        slice.Show();
        slice.SceneObject.Add<ScreenPreview>()._slice = slice;
        VariableProvider.Instance.SetFloat(FloatVariableId.HeadStartDuration, 0.6f);
        EventProvider.Powerup_StateChanged.DispatchEvent(PowerupStateData.From(PowerType.Headstart, true));
        return slice.SceneObject;
    }

    protected override void OnUpdate() => _slice?.UpdateSlice();

    /// <summary>Makes somebody who has played for a while, just before the end of a good run.</summary>
    public static void Play()
    {
        AppManagers.Profiles.SetActiveProfile(new());
        ReadGameData();
        var (profile, runs) = (AppManagers.Profiles.Current, AppManagers.CoreRunner);
        profile.Wallet.AddCurrency(CurrencyType.Coins, 4700, RewardOrigin.Default);
        profile.Wallet.AddCurrency(CurrencyType.Keys, 33, RewardOrigin.Default);
        profile.Wallet.AddCurrency(CurrencyType.HeadStarts, 2, RewardOrigin.Default);
        (profile.Tutorial.RunTutorialCompleted, profile.Missions.CurrentMissionSet) = (true, 11);
        AppManagers.Characters.SelectDefaultCharacter();
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 12;
        AppManagers.Missions.ActivateMissionSet();
        runs.StartRun();
        runs.RunSessionData.AddCoins(317);
        runs.RunSessionData.AddKeys(3);
        runs.RunSessionData.AddPoints(48250);
        runs.RunSessionData.SetEndGameScore(12);
        profile.Missions.ActiveMissions.ForEach(mission => mission.Progress = mission.ClaimedProgress = mission.Goal * (mission.Index + 1) / 4);
    }

    /// <summary>Shops and missions have nothing to show without it. Who is just writing a section sees the others.</summary>
    private static void ReadGameData()
    {
        var documents = new JsonDict();
        foreach (var path in Directory.GetFiles(Path.Combine(AppFolders.Shipped, "gamedata"), "*.json"))
            documents[Path.GetFileNameWithoutExtension(path)] = JsonApi.DeserializeDom(File.ReadAllText(path));
        var data = JsonApi.ReflectionDeserializeDom<VantorGameData>(documents)!;
        GameDataManager.Instance.SetDataObject(data, "", isRemote: false);
        if (!data.HasNullData()) DataProcessor.ProcessGameData(data);
    }

    /// <summary>Screens with prizes need to know how each looks.</summary>
    private static void AddVisuals()
    {
        if (SystemProvider.Instance.GetSystemById(_visualsId) != null) SystemProvider.Instance.Unregister(_visualsId); // its settings went with the former preview
        var (settings, visuals) = (new SceneObject("settings"), new SharedUIItemVisualsSystem());
        GameContent.Library.Get<SceneObject>("menus/visuals").Copy(settings);
        visuals.InitializeData(settings.Add<SystemDataContainer>());
        visuals.Setup();
        _visualsId = SystemProvider.Instance.Register(visuals);
    }

    private static void AddCity()
    {
        var canvas = Rect.Make("city").SceneObject.Add<Canvas>();
        canvas.Camera = new SceneObject("back").Add<Camera>();
        canvas.Camera.Orthographic = true;
        canvas.Camera.LayerMask = 0;
        canvas.Camera.Clear = CameraClear.Color;
        canvas.Camera.ClearColor = new(0.6f, 0.8f, 0.95f);
        var picture = Rect.Make("picture", canvas.SceneObject);
        picture.SceneObject.Add<RawImage>().Texture = GameContent.Library.Get<Texture>("pictures/scenes/galewick.png");
    }
}
