using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.RoofRace;

/// <summary>The medal that somebody won last week.</summary>
public sealed class TopRunMedalWidget : Component
{
    [Authored] private Image _medalImage;
    [Authored] private MAVROButton _button;

    /// <summary>Without a medal, nothing shows.</summary>
    public void SetMedalSprite(Sprite? medal)
    {
        _medalImage.Sprite = medal;
        SceneObject.Active = medal != null;
    }

    /// <summary>However often: a click calls it once.</summary>
    public void SetMedalClickedListener(Action listener)
    {
        _button.OnClick.Remove(listener);
        _button.OnClick.Add(listener);
    }
}
