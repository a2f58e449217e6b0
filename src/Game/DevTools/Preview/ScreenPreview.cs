using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.Revive;
using MAVRO.Runner.Powers;
using MAVRO.UI.Navigation;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.Preview;

/// <summary>Shows a screen as the game would, to somebody who has played for a while, in front of the city.</summary>
public sealed class ScreenPreview : Component
{
    private Slice? _slice;

    public static SceneObject Show(Slice template)
    {
        AddCity();
        GameContent.Library.Get<SceneObject>("ui/root").Copy(); // whom screens ask for other screens
        var slice = template.SceneObject.Copy().Get<Slice>()!;
        slice.SetNavigationContext(NavigationContext.Build("preview", new RunReviveStateInfo(MakeBonus(template))
        {
            ReviveForKeys = true,
            ReviveForAds = true,
            CurrentKeys = AppManagers.CoreRunner.GetAvailableKeysForUse(),
            KeyCost = 2
        }));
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

    private static BaseActiveReviveBonus MakeBonus(Slice screen)
    {
        RewardItemData[] rewards = [.. ((string[])["magnet", "hoverboard", "headstart"]).Select(id => new RewardItemData { Type = RewardType.Powerup, ID = id })];
        return screen is RunReviveMultipleAwardsScreen ? new ActiveMultipleReviveBonus(null, rewards) : new ActiveSingleReviveBonus(null, rewards[0]);
    }

    /// <summary>Makes somebody who has played for a while, just before the end of a good run.</summary>
    public static void Play()
    {
        AppManagers.Profiles.SetActiveProfile(new());
        GameDataManager.Instance.Products = new() { Products = { ["coin_doubler"] = new() { Cost = new() { CurrencyType = CurrencyType.Keys, Value = 200 } } } };
        var (profile, runs) = (AppManagers.Profiles.Current, AppManagers.CoreRunner);
        profile.Wallet.AddCurrency(CurrencyType.Keys, 33, RewardOrigin.Default);
        profile.Wallet.AddCurrency(CurrencyType.HeadStarts, 2, RewardOrigin.Default);
        (profile.Tutorial.RunTutorialCompleted, profile.Missions.CurrentMissionSet) = (true, 11);
        AppManagers.ScoreMultiplier.MissionSetMultiplier = 12;
        runs.StartRun();
        runs.RunSessionData.AddCoins(317);
        runs.RunSessionData.AddKeys(3);
        runs.RunSessionData.AddPoints(48250);
        runs.RunSessionData.SetEndGameScore(12);
    }

    private static void AddCity()
    {
        var canvas = Rect.Make("city").SceneObject.Add<Canvas>();
        canvas.Camera = new SceneObject("back").Add<Camera>();
        (canvas.Camera.Orthographic, canvas.Camera.LayerMask, canvas.Camera.Clear, canvas.Camera.ClearColor) = (true, 0, CameraClear.Color, new(0.6f, 0.8f, 0.95f));
        var picture = Rect.Make("picture", canvas.SceneObject);
        picture.SceneObject.Add<RawImage>().Texture = GameContent.Library.Get<Texture>("pictures/scenes/galewick.png");
    }
}
