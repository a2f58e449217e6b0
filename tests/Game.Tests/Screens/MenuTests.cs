/*
 * Checks three small pieces of the menus: the queue of dropdown notices, the multiplier in the top
 * bar, and the encoding of what support is told. The first two build their widgets from markup on
 * a UIStage and step it by frames, with the clip named "way" as their animation. The third calls a
 * static method and needs no stage.
 */
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Game.Tests.UI;
using MAVRO.Run.Scoring;
using MAVRO.Screens.Banners;
using MAVRO.Screens.Settings;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Screens;

public sealed class MenuTests : IDisposable
{
    private readonly UIStage _ui = new();

    /// <summary>
    /// Half a second long, so runs of 32 or 40 frames see it end while a run of 5 doesn't. The
    /// markup below finds it by its name.
    /// </summary>
    public MenuTests() => _ui.Add("way", """<AnimationClip Name="DropDown_Anim_01" Length="0.5"> <Tracks> <ClipTrack Of="Place" Keys="0: 0 0, 0.5: 0 9" /> </Tracks> </AnimationClip>""");

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void NoticesComeOneAfterTheOtherAndNotBeforeThereIsAnythingToSee()
    {
        _ui.Add("banner", """
            <Rect Name="Banner" Size="100 100"> <UIAnimation /> <ClipPlayer PlaysAtOnce="false" Clip="way" /> <GenericDropdown Animation="#" LabelText="#Words" /> <Rect Name="Words"> <Label /> </Rect> </Rect>
            """);
        var panel = _ui.Show("""<Rect Name="Notices"> <DropdownPanel DropdownRoot="#Notices" /> </Rect>""").GetBelow<DropdownPanel>()!;
        panel.InitializeWidgets([_ui.Load<GenericDropdown>("banner")]);
        string Shown() => panel.SceneObject.GetBelow<Label>()?.Text ?? "";

        // Sent before notices are allowed, so it is dropped rather than kept: "first" is what
        // appears after the permission.
        EventProvider.Ui_DropdownShown.DispatchEvent("early");
        EventProvider.Ui_DropdownAllowed.DispatchEvent(true);
        foreach (var notice in (string[])["first", "second"]) EventProvider.Ui_DropdownShown.DispatchEvent(notice);
        _ui.Run(5);
        Assert.Equal("first", Shown());
        _ui.Run(32);
        Assert.Equal("second", Shown());
        _ui.Run(32);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void WhoeverWaitsForTheMultiplierIsCalledEvenWhenTheBarGoes()
    {
        var bar = _ui.Show("""
            <Rect Name="Bar"> <TopMenuBar CurrenciesGroup="#Purses" MultiplierGroup="#Kite" SettingGroup="#Gear" MultiplierText="#Times" MultiplierIcon="#Kite" />
              <Rect Name="Purses" /> <Rect Name="Gear" /> <Rect Name="Times"> <Label /> </Rect>
              <Rect Name="Kite"> <MultiplierIcon FlyToAnimationRoot="#Gain" UiAnimation="#Gain" /> <Rect Name="Gain"> <UIAnimation /> <ClipPlayer PlaysAtOnce="false" Clip="way" /> </Rect> </Rect>
            </Rect>
            """).GetBelow<TopMenuBar>()!;
        bar.Hide();
        bar.Show(TopBarElementsVisibility.ShowMultiplier);
        var calls = 0;
        void Gain(int amount) => AppManagers.ScoreMultiplier.NotifyScoreMultiplierIncreased(ScoreMultiplierType.PermanentMissionSetMultiplier, amount, () => calls++);

        // A gain of nothing has no flight to wait for, so the callback comes within the call
        // itself.
        Gain(0);
        Assert.Equal(1, calls);
        Gain(1);
        Assert.Equal(1, calls);
        _ui.Run(40);
        Assert.Equal(2, calls);
        // Hidden while the gain is still flying. Hide has to call whoever waits, or they would
        // wait for an animation that no longer runs.
        Gain(1);
        bar.Hide();
        Assert.Equal(3, calls);
    }

    [Fact]
    public void WhatSupportIsToldCannotChangeTheAddress()
    {
        var parameters = new List<string>();
        CustomerSupportUserInfo.AddParameter("m", "Box 7 &a=b#", parameters);
        // The blank becomes an underscore, while &, = and # become %26, %3D and %23, so that none
        // of them can end the value or begin another parameter.
        Assert.Equal(["m=Box_7_%26a%3Db%23"], parameters);
    }
}
