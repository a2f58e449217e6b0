/*
 * Turns powerup events into a short text: the type picks a localization key, and the translated
 * words are handed to a fading text. It goes by type alone, whatever the powerup came from, and
 * stays silent for types without a key.
 */
using MAVRO.App;
using MAVRO.Events;
using MAVRO.Runner.Powers;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Hints;

/// <summary>Names what was in the wild card.</summary>
public sealed class RunHintTextController : Component
{
    private const string DoubleJumpKey = "ui.mysteryPowerup.doubleJump", DoubleCoinsKey = "ui.mysteryPowerup.doubleCoins";
    private const string ScoreMultiplierKey = "ui.mysteryPowerup.plusMultiplier", RandomBoardKey = "ui.mysteryPowerup.randomBoard";

    [Authored] private FadingText _fadingText;
    [Authored] private float _fadeTime = 0.3f, _fadeWait = 1;

    protected override void OnStarted()
    {
        // Tells the widget which texts may come, before the first is needed. A key added to the
        // switch in OnPowerup belongs here too.
        foreach (var key in (string[])[DoubleJumpKey, DoubleCoinsKey, ScoreMultiplierKey, RandomBoardKey])
            _fadingText.Expect(AppManagers.Localization.GetString(key));
    }

    protected override void OnEnabled()
    {
        Listen(EventProvider.Powerup_StateChanged, OnPowerup);
        Listen(EventProvider.Powerup_Restarted, OnPowerup);
    }

    private void OnPowerup(PowerupStateData state)
    {
        var key = state.Type switch
        {
            PowerType.DoubleJump => DoubleJumpKey,
            PowerType.DoubleCoins => DoubleCoinsKey,
            PowerType.Plus10ScoreMultiplier => ScoreMultiplierKey,
            PowerType.RandomBoard => RandomBoardKey,
            _ => null
        };
        // A state that isn't enabled can pass through here too, and must not name the powerup.
        if (state.Enabled && key != null) _fadingText.ShowText(AppManagers.Localization.GetString(key), _fadeWait, _fadeTime, null);
    }
}
