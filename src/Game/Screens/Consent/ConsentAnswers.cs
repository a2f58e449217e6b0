using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Consent;

/// <summary>Whoever starts for the first time is asked a few things. A scripted player answers as an adult who agrees.</summary>
public static class ConsentAnswers
{
    /// <summary>Answers one question at most; call it every frame.</summary>
    /// <returns>Nothing is being asked.</returns>
    public static bool Give(SceneObject root)
    {
        if (root.GetBelow<ConsentFlowScreen>() is not { } questions) return true;
        if (questions.SceneObject.GetBelow<AgeSelectionSlider>() is { Age: 0 }) questions.SceneObject.GetBelow<Slider>()!.Value = 30;
        if (questions.SceneObject.GetBelow<DataConsentHandler>() is { } consent) consent.HandleConsentChosen(true); // its first button declines
        else questions.SceneObject.GetAllBelow<MAVROButton>().LastOrDefault()?.FakeClick(); // the age has arrows before
        return false;
    }
}
