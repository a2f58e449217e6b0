/*
 * Shows the season's tokens as progress within the current tier, like 3/15. OnEnabled decides
 * whether the counter appears and writes it without animation; each Gained_SeasonTokens event then
 * updates it as a pickup. When a pickup unlocks a tier, Write first shows the old tier as full,
 * and ShowNextSegment slides it out, writes the next tier and slides it in. _oldProgress remembers
 * the last unlocked tier that was handled, and is how both steps notice a new one.
 */
using System.Text;
using MAVRO.App;
using MAVRO.Base.Texts;
using MAVRO.Content.Visuals;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Run.GameModes;

namespace MAVRO.Run.Display;

/// <summary>What was found of the season in this run, and how much the next prize takes. When one is reached the count slides away full, and comes back with the way to the next.</summary>
public sealed class SeasonTokenDisplayWidget : Component
{
    private const string SlideOutClip = "TokenSlideOut", SlideInClip = "TokenSlideIn";
    private const char Separator = '/';

    [Authored] private SeasonHuntTokenImageLoader _tokenLoader;
    [Authored] private SceneObject _counterGroup;
    [Authored] private Label _counterText;
    [Authored] private CanvasGroup _progressGroup, _timeGatedGroup;
    [Authored] private ClipPlayer _slideAnimation;
    [Authored] private ClipPlayer? _glowAnimation;

    /// <summary>How long a full count stays, in real seconds.</summary>
    [Authored] private float _slideOutDelay = 1;

    private readonly StringBuilder _text = new(16);
    /// <summary>
    /// The LastUnlockedTierIndex last handled. OnEnabled sets it, so tiers unlocked before that
    /// don't start the animation.
    /// </summary>
    private int _oldProgress = -1;
    private Routine? _unlock;

    /// <summary>
    /// A season without data counts as none, so callers need only one check.
    /// </summary>
    private static SeasonHunt? Season => AppManagers.SeasonHunt.CurrentSeasonHunt is { Data: not null } season ? season : null;

    public void UpdateSeasonHuntDisplay(bool isPickup)
    {
        if (Season is not { } season)
        {
            _counterGroup.Active = false;
            return;
        }
        // Must come before _oldProgress is updated. Write compares the two to see that a tier was
        // just unlocked, and would otherwise show the new tier at once.
        Write(season, isPickup, isAfterAnimation: false);
        // Once the season is complete, each further pickup plays the animation again, even with
        // the tier unchanged.
        if (!isPickup) ShowWhetherFinished(season);
        else if (season.LastUnlockedTierIndex != _oldProgress || season.IsComplete)
        {
            _oldProgress = season.LastUnlockedTierIndex;
            // A pickup during the animation starts it over, so two routines never move the counter
            // at the same time.
            _unlock?.Stop();
            _unlock = Run(ShowNextSegment());
        }
    }

    protected override void OnCreated() => Listen(EventProvider.Gained_SeasonTokens, _ => UpdateSeasonHuntDisplay(isPickup: true));

    protected override void OnEnabled()
    {
        var hasTokens = AppManagers.Scenes.GetInfo<GameModeInfo>() is { SeasonHuntEnabled: true } && AppManagers.SeasonHunt.shouldSpawnTokens;
        _counterGroup.Active = hasTokens && Season != null;
        if (!_counterGroup.Active) return;
        _oldProgress = Season!.LastUnlockedTierIndex;
        _tokenLoader.LoadToken();
        UpdateSeasonHuntDisplay(isPickup: false);
    }

    private void Write(SeasonHunt season, bool isPickup, bool isAfterAnimation)
    {
        _text.Clear();
        // An expired season leaves the text empty.
        if (!season.IsExpired)
        {
            var (isSameTier, index) = (season.LastUnlockedTierIndex == _oldProgress, season.CurrentTierIndex);
            // Token requirements are running totals, so a tier's length is the difference of two.
            // With tiers at 10, 25 and 45 and CurrentTierIndex at 2 after an unlock, the target is
            // 25 - 10 = 15 and the count reads 15/15. After the slide, with 26 tokens, it is 26 -
            // 25 = 1 of 45 - 25 = 20, so 1/20.
            var target = !isPickup || isAfterAnimation ? season.NextRewardTarget - season.PreviousRewardTarget
                : isSameTier ? season.RelativeDisplayTarget
                : GetRequirement(season, index - 1) - GetRequirement(season, index - 2);
            var value = season.IsComplete ? target
                : !isPickup ? season.CurrentDisplayProgress
                : isSameTier || isAfterAnimation ? season.CurrentTokens - season.PreviousRewardTarget
                : target;
            _text.Concat(Math.Min(value, target)).Append(Separator).Concat(target); // full while the next prize waits for its day
        }
        _counterText.SetText(_text);
    }

    /// <summary>
    /// Before the first tier nothing is required, so the first tier's length is its own
    /// requirement. An index past the end takes the last tier.
    /// </summary>
    private static int GetRequirement(SeasonHunt season, int tier) => tier < 0 ? 0 : season.Tiers[Math.Min(tier, season.Tiers.Count - 1)].TokensRequired;

    private void ShowWhetherFinished(SeasonHunt season)
    {
        // One group or the other is visible, never both.
        var isFinished = season.IsComplete || season.IsExpired;
        (_timeGatedGroup.Alpha, _progressGroup.Alpha) = (isFinished ? 1 : 0, isFinished ? 0 : 1);
    }

    private IEnumerator<Wait> ShowNextSegment()
    {
        _glowAnimation.OrNull()?.Play();
        yield return Wait.RealSeconds(_slideOutDelay);
        _slideAnimation.Play(SlideOutClip);
        // Waits for the length of the clip, so the text changes only after the old count has slid
        // out. A missing clip gives no wait.
        yield return Wait.RealSeconds(_slideAnimation[SlideOutClip]?.Length ?? 0);
        // Read again, because the season may have changed during the waits.
        if (Season is not { } season) yield break;
        ShowWhetherFinished(season);
        Write(season, isPickup: true, isAfterAnimation: true);
        _slideAnimation.Play(SlideInClip);
    }
}
