/*
 * Checks that a mission can be finished with a film, from the button on its widget to the
 * profile's model. The constructor gives the profile 20 runs, sets up the missions and picks the
 * film and coin buttons out of a copied mission widget. The tests click the film, let the stage
 * run and have the ad service report reward and closing as two steps. Clock, network and ad stage
 * are replaced for the test and given up in Dispose.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Game.Tests.Ads;
using MAVRO.Game.Tests.Economy;
using MAVRO.Missions.Sets;
using MAVRO.Screens.Films;
using MAVRO.Screens.Missions;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Missions;

/// <summary>One mission at a time can be had for a film, as the missions' screen shows it.</summary>
public sealed class MissionFilmTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-05 12:00");
    private readonly Household _household = new();
    private readonly AdStage _stage = new();
    private readonly SwitchedNetwork _network = new();
    private readonly MissionDisplayWidget _display;
    private readonly SceneObject _film, _coins;

    public MissionFilmTests()
    {
        AppCore.Network.Initialize(_network);
        // Set before InitializeMissions, after which CurrentSkipWithAdsMission has to point into
        // the active missions.
        Household.Profile.Stats.TotalRuns = 20;
        AppManagers.Missions.InitializeMissions();
        _display = GameContent.Library.Get<SceneObject>("ui/mission").Copy(Stage.Current.Root).GetBelow<MissionDisplayWidget>()!;
        // Either button may be hidden before InitDisplay has chosen one, so inactive objects are
        // searched too.
        _film = _display.SceneObject.GetBelow<AdsButtonWidget>(inactive: true)!.SceneObject;
        _coins = _display.SceneObject.GetAllBelow<MAVROButton>(inactive: true).Find(button => button.SceneObject.Name == "Cost")!.SceneObject;
    }

    private static MissionsModel Model => Household.Profile.Missions;

    public void Dispose()
    {
        // The test may have switched its network off, so a fresh one takes its place.
        AppCore.Network.Initialize(new SwitchedNetwork());
        _stage.Dispose();
        _household.Dispose();
        _clock.Dispose();
    }

    [Fact]
    public void A_film_finishes_a_mission_and_the_next_offer_takes_its_time()
    {
        var mission = Model.ActiveMissions[Model.CurrentSkipWithAdsMission];
        _display.InitDisplay(mission);
        Assert.Equal((true, false), (_film.Active, _coins.Active));

        _film.GetBelow<MAVROButton>()!.FakeClick();
        _stage.Run(2);
        // The reward alone doesn't finish the mission; that comes once the film is closed and the
        // stage has run on.
        _stage.Service.Reward();
        _stage.Service.Close();
        _stage.Run(3);
        Assert.Equal((true, mission.Goal, MissionCompletion.Video), (mission.Completed, mission.Progress, mission.CompletionType));

        AppManagers.Missions.TryUpdateMissionSet();
        // -1 means that no mission is on offer, so it must not be used as an index. Nine hours
        // later an update offers one again, and it has to be an unfinished one.
        Assert.Equal(-1, Model.CurrentSkipWithAdsMission);
        _clock.Now = _clock.Now.AddHours(9);
        AppManagers.Missions.TryUpdateMissionSet();
        Assert.False(Model.ActiveMissions[Model.CurrentSkipWithAdsMission].Completed);
    }

    [Fact]
    public void A_film_that_was_seen_finishes_it_even_if_the_game_is_killed_before_it_closes()
    {
        var mission = Model.ActiveMissions[Model.CurrentSkipWithAdsMission];
        _display.InitDisplay(mission);
        _film.GetBelow<MAVROButton>()!.FakeClick();
        _stage.Run(2);
        _stage.Service.Reward();
        _stage.Run(1);
        Assert.False(mission.Completed);

        // A new manager stands for the next start of the game. It finds the reward that was earned
        // but not paid, finishes the mission and counts the view. The result is empty because
        // there is nothing else to hand out.
        var next = new AdPlacementsManager();
        Assert.Empty(next.PayEarned());
        Assert.Equal((true, MissionCompletion.Video, 1), (mission.Completed, mission.CompletionType, next.GetSessionViews("skipMission")));
    }

    [Fact]
    public void Without_a_connection_coins_do_it()
    {
        _display.InitDisplay(Model.ActiveMissions[Model.CurrentSkipWithAdsMission]);
        // Changed after InitDisplay, so the widget has to notice by itself and swap the buttons.
        _network.Change(false);
        _stage.Run(2);
        Assert.Equal((false, true), (_film.Active, _coins.Active));
    }
}
