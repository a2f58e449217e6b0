/*
 * Slows time under the hoverboard's key, quits the run and destroys the tutorial; after that the
 * key has to be back at 1, or home would run at 0.3.
 */
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Missions.Tutorial;
using MAVRO.Run.TimeScales;

namespace MAVRO.Game.Tests.Missions;

public sealed class TutorialTests
{
    [Fact]
    public void Who_gives_up_in_the_slow_lesson_has_no_slow_home()
    {
        IGenericSystem lessons = new MainTutorialSystem();
        lessons.Setup();
        TimeScaleController.ChangeTimeScale(TimeScaleKey.HoverboardTutorial, 0.3f, 0);
        EventProvider.State_PlayerQuitRun.DispatchEvent();
        lessons.Destroy();
        Assert.Equal(1, TimeScaleController.GetTimeScale(TimeScaleKey.HoverboardTutorial));
    }
}
