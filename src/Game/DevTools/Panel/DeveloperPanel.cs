using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Configuration;
using MAVRO.DevTools.NewArt;
using MAVRO.DevTools.Options;
using MAVRO.DevTools.Runs;
using MAVRO.DevTools.Studio;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.UI.Controls;
using MAVRO.UI.Tabs;

namespace MAVRO.DevTools.Panel;

/// <summary>The tools of those who make the game, a page for what they work on.</summary>
public sealed class DeveloperPanel : TabbedSlice
{
    [Authored] private MAVROButton _studioButton;
    [Authored] private ToggleButton _framesButton;
    [Authored] private Label _facts;

    private static SceneObject? RunTools => Stage.Current.Root.GetBelow<FPSTracker>(inactive: true)?.SceneObject;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _studioButton.IsDisabled = AppManagers.CoreRunner.IsInActiveRun; // time stands still there
        _framesButton.SilentToggle(RunTools is { Active: true });
        _facts.Text = string.Join('\n', DebugPanelBridge.GameInfoProvider?.Invoke().Select(fact => $"{fact.Key}: {fact.Value}") ?? []);
    }

    /// <summary>Whoever lies in the content folders and not in the game data can be bought from now on, until the game is closed.</summary>
    [Authored]
    public void TakeUpArt()
    {
        var data = GameDataManager.Instance;
        var couriers = DebugContentInjector.GetNewCharactersFromContent(data.Characters!);
        var boards = DebugContentInjector.GetNewBoardsFromContent(data.Boards!);
        DebugContentInjector.AddNewContentCharacters(data.Characters!, data.Products!, data.Shop!);
        DebugContentInjector.AddNewContentBoards(data.Boards!, data.Products!, data.Shop!);
        DataProcessor.ProcessData();
        var found = string.Join(", ", couriers.Select(courier => courier.ID).Concat(boards.Select(board => board.ID)));
        Tell(found.Length > 0 ? "New: " + found : "The game data know everything already.");
    }

    /// <summary>What the settings of a developer name.</summary>
    [Authored]
    public void PutOnOffer()
    {
        var (data, wishes) = (GameDataManager.Instance, Settings.Fetch<DebugInGameSettings>(fresh: true));
        if (wishes.InjectedPromotionCharacters.Count + wishes.InjectedPromotionBoards.Count == 0)
        {
            Tell("Name products in settings/debug_game_settings.json first.");
            return;
        }
        DebugContentInjector.InjectPromotions(data.Products!, data.Promotions!);
        var card = new ShopWidgetData { Widget = "widget_offers", PromotionGroupId = data.Promotions!.AdHocPromotions[^1].PromotionGroupID };
        data.Shop!.OffersLayout = [new() { Widgets = [card] }, .. data.Shop.GetOffersLayout()];
        DataProcessor.ProcessData();
        Tell("On offer in the shop.");
    }

    [Authored]
    public void ShowFrames(bool areShown)
    {
        if (RunTools is { } tools) tools.Active = areShown;
    }

    [Authored]
    public void WriteFrames()
    {
        if (Stage.Current.Root.GetBelow<FPSTracker>(inactive: true) is not { } tracker) return;
        var folder = Settings.Fetch<AnimationPreviewerSettings>().Output;
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"frames {DateTime.Now:yyyy-MM-dd HH.mm.ss}.csv"));
        File.WriteAllText(file, tracker.GetCsvReport());
        Tell(file);
    }

    private static void Tell(string what)
    {
        Console.WriteLine(what);
        EventProvider.Ui_DropdownShown.DispatchEvent(what);
    }
}
