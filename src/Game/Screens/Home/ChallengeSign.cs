/*
 * Keeps the sign for the daily challenge up to date and opens its popup on a touch. Refresh sets
 * visibility, words and badge when the sign is enabled and whenever the challenge notifications
 * change. OnUpdate only passes the end date to the time indicator, and looks the challenge up anew
 * each time, so a replaced challenge brings its own date.
 */
using MAVRO.App;
using MAVRO.Challenges;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.Challenges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Home;

/// <summary>Leads to the everyday challenge: how long it is still on, and whether a prize waits.</summary>
public sealed class ChallengeSign : Component
{
    private const string CollectKey = "ui.common.claim";

    [Authored] private SceneObject _sign, _badge;
    [Authored] private MAVROButton _button;
    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private RichTextLocalized _words;
    [Authored] private Label _badgeText;

    private static ChallengeManager Manager => AppManagers.Challenges;

    protected override void OnCreated() => _button.OnClick.Add(() => GameShortcut.Open(ShortcutLocation.ChallengePopup, ChallengeManager.DailyChallengeId));

    protected override void OnEnabled()
    {
        // Listening alone would leave the sign as it was until the next notification, hence the
        // direct Refresh after it.
        Listen(Manager.OnUpdateChallengeNotifications, Refresh);
        Refresh();
        OnUpdate(); // the first picture is taken before the first update
    }

    protected override void OnUpdate()
    {
        if (Manager.GetChallenge(ChallengeManager.DailyChallengeId) is { } challenge) _timeIndicator.SetTargetTime(challenge.EndDate);
    }

    private void Refresh()
    {
        var challenge = Manager.GetChallenge(ChallengeManager.DailyChallengeId);
        _sign.Active = challenge != null;
        // Without a challenge the sign is hidden, and the rest would have nothing to read.
        if (challenge == null) return;
        // One value decides both: a running challenge shows its time and title, one that has
        // stopped shows the claim text without a time.
        var isRunning = _timeIndicator.SceneObject.Active = Manager.IsRunning(challenge);
        _words.SetText(() => isRunning ? ChallengeUIHelper.GetChallengeTitle(challenge) : AppManagers.Localization.GetString(CollectKey)); // the next one waits until its prizes are fetched
        var prizes = Manager.GetUnclaimedTiers(challenge).Count;
        _badge.Active = prizes > 0;
        // Counts tiers, not rewards: three unclaimed tiers show 3, and none hides the badge.
        _badgeText.Text = $"{prizes}";
    }
}
