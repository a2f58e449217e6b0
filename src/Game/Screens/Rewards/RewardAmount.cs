/*
 * Shows an amount by running a tween from a start value to the end and rewriting the label at each
 * step, or shows plain words instead.
 */
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Events;

namespace MAVRO.Screens.Rewards;

/// <summary>A large number that counts up and lands.</summary>
public sealed class RewardAmount : Component
{
    private const float LongestCount = 0.35f, SecondsEach = 0.05f;
    private const string Landed = "Landed";

    [Authored] private Label _label;
    [Authored] private ClipPlayer _landing;
    private int _shown;
    private Tween? _counting;

    public void Show(int amount, int from = 0)
    {
        SceneObject.Active = true;
        _counting?.Kill();
        _shown = from;
        Write();
        // Five steps take 0.25 s, while eight would take 0.4 s and are cut to 0.35 s. Only a count
        // of that full length sends the count-up sound.
        var seconds = Math.Min((amount - from) * SecondsEach, LongestCount);
        if (seconds == LongestCount) EventProvider.Audio_CoinCountup.DispatchEvent(seconds);
        _counting = Tween.To(this, static a => a._shown, static (a, shown) => a._shown = shown, amount, seconds)
            .Unscaled().OnStep(Write).OnComplete(() => _landing.Play(Landed));
    }

    /// <summary>Words, where there is nothing to count.</summary>
    public void Show(string words)
    {
        SceneObject.Active = true;
        // A count still running would write its next number over the words.
        _counting?.Kill();
        _label.Text = words;
    }

    private void Write() => _label.Text = _shown.ToFormattedNumber();
}
