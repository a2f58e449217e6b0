/*
 * Picks which one of five panes stands below the header and fills it. Initialize takes the
 * challenge and marks it as seen; enabling the tab then draws it through UpdateVisuals and starts
 * FetchGroup, which hands the other players to the prize line once they arrive. ShowBottomPart
 * makes the choice from whether the player qualifies, whether the challenge runs and what is
 * unclaimed. Buying a multiplier or welcome pack draws everything again, while fresh game data or
 * a merged profile only sets a flag that OnUpdate turns into going back. ClaimAll serves both
 * panes of a finished challenge.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Layout;
using MAVRO.Events;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Challenges;

/// <summary>The body of a challenge's screen. Below the head stands one thing: its prizes, what is left to claim, or why there is nothing.</summary>
public sealed class ChallengeTab : TabbedPanel
{
    private const string NotEnoughMultiplier = "ui.challengeCity.challengeLocked", OwnMultiplier = "ui.challenge.multiplierYours",
        PrizesWait = "ui.challenge.prizesWait", EliteKey = "ui.dailyChallenge.elite", EliteOverKey = "ui.dailyChallenge.eliteOver";

    [Authored] private ChallengeHeaderWidget _challengeHeaderWidget;
    [Authored] private SceneObject _noCurrentChallengeUI, _notEnoughModifierUI, _challengeUI, _claimAllRewardsUI;
    [Authored] private RichTextLocalized _notEnoughModifierText, _ownModifierText, _claimAllText;
    [Authored] private ModularRewardWidget[] _claimAllPrizes = [];
    [Authored] private Label _notEnoughModifierIconText;
    [Authored] private ChallengeWidget _challengeWidget;
    [Authored] private CoinMeterWidget _coinMeterWidget;
    [Authored] private ChallengeCostWidget _challengeCostWidget;
    [Authored] private EliteChallengeOverWidget _eliteChallengeOverUI;

    /// <summary>As high as the window only where there are prizes on it.</summary>
    [Authored] private LayoutElement? _sheet;
    [Authored] private MAVROButton _claimAllButton, _multiplierBundleButton, _missionsButton, _tourButton;

    private ChallengeInstanceData? _challengeInstance;
    private bool _accessEnabled;
    /// <summary>
    /// Lives as long as one showing of the tab: OnDisabled cancels it and puts a new one in its
    /// place.
    /// </summary>
    private CancellationTokenSource _cancellationTokenSource = new();

    /// <summary>Another day, another challenge; or what is shown may be another device's by now.</summary>
    private bool _isOutdated;

    private static MAVRO.Challenges.ChallengeManager Manager => AppManagers.Challenges;

    /// <summary>
    /// Keeps what later calls draw from, and nothing below the header changes until UpdateVisuals.
    /// A null challenge is allowed and ends in the pane that says there is none.
    /// </summary>
    public void Initialize(ChallengeInstanceData? challenge, bool accessEnabled)
    {
        (_challengeInstance, _accessEnabled) = (challenge, accessEnabled);
        _challengeHeaderWidget.Initialize(challenge);
        MarkAsSeen(true);
    }

    public void UpdateVisuals()
    {
        // The header goes first, because ShowBottomPart may put other words into it when an elite
        // round is over; the other way round could undo them.
        _challengeHeaderWidget.UpdateVisuals(showElements: true);
        ShowBottomPart();
    }

    /// <summary>
    /// With false only the profile's mark is taken back; the notification of new access is removed
    /// only with true. Without a challenge nothing happens.
    /// </summary>
    public void MarkAsSeen(bool seen)
    {
        if (_challengeInstance == null) return;
        AppManagers.Profiles.Current.Challenge.MarkAsSeen(_challengeInstance, seen);
        if (seen) Manager.RemoveNewChallengeAccessNotification(_challengeInstance.ChallengeID!);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _claimAllButton.OnClick.Add(ClaimAll);
        _multiplierBundleButton.OnClick.Add(static () => MultiplierOffer.Find().Raise());
        _missionsButton.OnClick.Add(static () => GameShortcut.Open(ShortcutLocation.Missions, null));
        _tourButton.OnClick.Add(static () => GameShortcut.Open(ShortcutLocation.CityTour, null));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Both listeners only raise the flag, since they may fire while another slice covers this
        // one. OnUpdate decides when it is time to leave.
        Listen(GameDataManager.Instance.OnGameDataProcessed, () => _isOutdated = true);
        Listen(AppManagers.Profiles.OnProfileMerged, _ => _isOutdated = true);
        Listen(AppManagers.Shop.PurchaseComplete, OnPurchaseComplete);
        UpdateVisuals();
        FetchGroup().LetGo();
    }

    /// <summary>Not what lies on it: a film there may still have to pay.</summary>
    protected override void OnUpdate()
    {
        // GoBack acts on the navigation as a whole, so the tab waits until its own slice is on
        // top. The flag stays up until then, and is lowered before closing so that one change
        // leads to one step back.
        if (!_isOutdated || SceneObject.GetAbove<Slice>() is not { IsOnTop: true }) return;
        _isOutdated = false;
        Close();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Ends a group request still under way. A cancelled source can't be used again, so the
        // next OnEnabled needs the new one for its fetch.
        _cancellationTokenSource.Cancel();
        _cancellationTokenSource = new();
    }

    private static void Close() => UIManager.Instance?.NavigationManager.GoBack();

    private void OnPurchaseComplete(ProductData product)
    {
        if (product.Id is MAVRO.Challenges.ChallengeManager.MultiplierPack or MAVRO.Challenges.ChallengeManager.WelcomePack) UpdateVisuals();
    }

    /// <summary>
    /// Exactly one of the five panes is active after this. No challenge gives the empty pane, a
    /// player who doesn't qualify sees the requirement, and a running challenge shows its prizes.
    /// One that has ended goes to elite over, then to claim all, then to the empty pane, whichever
    /// fits first.
    /// </summary>
    private void ShowBottomPart()
    {
        var challenge = _challengeInstance;
        var (qualifies, isRunning) = (challenge != null && Manager.Access.DoesPlayerQualify(challenge), challenge != null && Manager.IsRunning(challenge));
        // Having joined the elite round outranks plain unclaimed prizes: isOver is false whenever
        // this is true, so the two claiming panes can't show together. Both need a challenge that
        // isn't null, which qualifies already ensures.
        var isEliteOver = qualifies && !isRunning && challenge!.HasJoinedEliteChallenge();
        var isOver = qualifies && !isRunning && !isEliteOver && Manager.NeedsToClaimPreviousChallenge(challenge!);
        _noCurrentChallengeUI.Active = challenge == null || (qualifies && !isRunning && !isOver && !isEliteOver);
        _notEnoughModifierUI.Active = challenge != null && !qualifies;
        _claimAllRewardsUI.Active = isOver;
        _eliteChallengeOverUI.SceneObject.Active = isEliteOver;
        _challengeUI.Active = qualifies && isRunning;
        _sheet.OrNull()?.FlexibleHeight = _challengeUI.Active || isOver || isEliteOver ? 1 : 0;
        // Off in every case, and turned on again further down only if a related challenge is
        // running too.
        _coinMeterWidget.SceneObject.Active = false;
        _challengeCostWidget.SceneObject.Active = _challengeUI.Active;
        if (_notEnoughModifierUI.Active) ShowRequirement(challenge!);
        if (isEliteOver) ShowEliteOver(challenge!);
        if (isOver)
        {
            // Counted once here; the text function below keeps this list, so the number in the
            // words matches the prizes gathered for the widgets.
            var waiting = Manager.GetUnclaimedTiers(challenge!);
            ChallengeUIHelper.ShowPrizes(_claimAllPrizes, waiting);
            _claimAllText.SetText(() => AppManagers.Localization.FormatPlural(PrizesWait, waiting.Count, waiting.Count));
        }
        if (!_challengeUI.Active) return;
        // The related challenge counts only while it runs itself. Otherwise the line of prizes
        // stands alone, without the sack.
        var related = Manager.GetChallenge(challenge!.RelatedChallenge) is { } other && Manager.IsRunning(other) ? other : null;
        _coinMeterWidget.SceneObject.Active = related != null; // first: it takes room from the line, which scrolls to where the player is
        _challengeWidget.DisplayChallenge(challenge, _accessEnabled);
        if (related != null) _coinMeterWidget.DisplayChallenge(related, _accessEnabled);
    }

    private void ShowRequirement(ChallengeInstanceData challenge)
    {
        // A challenge without requirements gives 0, so the icon would read "x0".
        var multiplier = challenge.Requirements?.GetRequiredMultiplier() ?? 0;
        _notEnoughModifierText.SetText(() => AppManagers.Localization.FormatString(NotEnoughMultiplier, multiplier, ChallengeUIHelper.GetChallengeTitle(challenge)));
        _notEnoughModifierIconText.Text = $"x{multiplier}";
        _ownModifierText.SetText(() => AppManagers.Localization.FormatString(OwnMultiplier, AppManagers.ScoreMultiplier.BaseMultiplier));
        // The button is hidden when no offer is found, because its click handler raises whatever
        // Find returns.
        _multiplierBundleButton.SceneObject.Active = MultiplierOffer.Find() != null;
    }

    private void ShowEliteOver(ChallengeInstanceData challenge)
    {
        _challengeHeaderWidget.SetWords(EliteKey, EliteOverKey);
        _eliteChallengeOverUI.Initialize(challenge, ClaimAll);
    }

    /// <summary>Without others the line is still there.</summary>
    private async Task FetchGroup()
    {
        // Only a running challenge with an ID has a group to ask for; in other cases no request is
        // made.
        if (_challengeInstance is not { ChallengeID: { } id } challenge || !Manager.IsRunning(challenge)) return;
        try
        {
            var group = await Manager.FetchChallengeGroup(id, _cancellationTokenSource.Token);
            // The answer can come after the tab was closed or destroyed, so both are checked
            // before the line is touched. A null group leaves the line as it is.
            if (group != null && this.IsAlive() && SceneObject.ActiveInHierarchy) _challengeWidget.HandleChallengeGroupUpdated(group);
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("ChallengeWidget::GetChallengeGroup", e);
        }
    }

    /// <summary>It is over: everything at once, and room for the next one.</summary>
    private void ClaimAll()
    {
        // The challenge is held in a local for the callback, which runs after the tab has been
        // left. Only when the rewards have been shown is the challenge removed if needed and the
        // clearing announced; doing that earlier would change its state while its prizes are still
        // being presented.
        var challenge = _challengeInstance!;
        Close();
        EventProvider.Audio_UnlockTier.DispatchEvent();
        ChallengeRewards.Show(Manager.GetClaimAllRewards(challenge), then: () =>
        {
            Manager.RemoveIfNeeded(challenge);
            Manager.NotifyOnClearChallenge(challenge);
        });
    }
}
