/*
 * Turns a slider into an age from 0 to 65 and keeps the confirm button disabled while the age is
 * 0.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Consent;

public sealed class AgeSelectionSlider : Component
{
    private const int MaxAge = 65;
    private const string NoAgeText = "_ _", PlusText = "+";

    [Authored] private Slider _slider;
    [Authored] private Label _ageText;
    [Authored] private MAVROButton _confirmButton;

    /// <summary>0: not chosen yet.</summary>
    public int Age { get; private set; }

    protected override void OnStarted()
    {
        _slider.WholeNumbers = true; // keys count the years
        _slider.Min = 0;
        _slider.Max = MaxAge;
        _slider.Value = 0;
        _slider.ValueChanged += OnValueChanged;
        // The slider got its value before the handler was attached, so the first text and button
        // state are set by hand.
        OnValueChanged(0);
    }

    private void OnValueChanged(float value)
    {
        Age = (int)MathF.Round(value);
        // 0 gives "_ _", 30 gives "30" and 65 gives "65+".
        _ageText.Text = Age < 1 ? NoAgeText : Age < MaxAge ? $"{Age}" : Age + PlusText;
        _confirmButton.IsDisabled = Age == 0;
    }
}
