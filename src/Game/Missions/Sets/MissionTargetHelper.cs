/*
 * Gathers pickups, motor moves, wallet changes, challenges and run time, and passes them on as a
 * MissionTarget with an amount. Setup connects the handlers; those that count end in Notify, which
 * raises TargetUpdate, while a lane change raises TargetReset instead. Wallet and high score
 * belong to a profile, so OnProfileLoaded moves these two listeners whenever a profile is loaded.
 * Run time is handed in through HandleRunTime. BuyMysteryBox and LoseBefore are not reported here:
 * MissionsManager counts them itself.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Challenges;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Profile;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;

namespace MAVRO.Missions.Sets;

/// <summary>Turns what happens in the game into what missions count. Achievements listen too.</summary>
public sealed class MissionTargetHelper
{
    /// <summary>
    /// The profile whose wallet and stats are listened to, kept so that the handlers can be taken
    /// off it again.
    /// </summary>
    private ProfileModel? _profile;
    /// <summary>
    /// Keeps the fractions of a second that _runTimeValue, the whole seconds already reported,
    /// leaves out.
    /// </summary>
    private float _runTimeTotal;
    private int _runTimeValue;
    private bool _isListening;

    public static MissionTargetHelper Instance { get; } = new();

    public ListenerList<Action<MissionTarget, int>> TargetUpdate { get; } = new();

    /// <summary>What was counted of it is lost.</summary>
    public ListenerList<Action<MissionTarget>> TargetReset { get; } = new();

    /// <summary>The others are names that stored files may hold: no mission with one of them could be done.</summary>
    public static bool IsCounted(MissionTarget target) => target is not (MissionTarget.None or MissionTarget.JumpTrains or MissionTarget.SkipMissions);

    /// <summary>
    /// Each call sets the clock to zero and binds the current profile, but the shared events are
    /// connected only once. MissionsManager adds its own listeners to TargetUpdate and TargetReset
    /// before it calls this.
    /// </summary>
    public void Setup()
    {
        (_runTimeTotal, _runTimeValue) = (0, 0);
        // A profile that was loaded earlier raises no event for the listener added below, so its
        // wallet and high score would go unheard until the next load.
        if (AppManagers.Profiles.Current is { } current) OnProfileLoaded(current);
        // A second pass would add the handlers again, and one jump would count as two.
        if (_isListening) return;
        _isListening = true;
        EventProvider.Pickups_Letter.AddListener(HandleLetterPickedUp);
        EventProvider.Gained_Keys.AddListener(HandleKeyPickedUp);
        EventProvider.Gained_Coins.AddListener(HandleCoinsCollected);
        EventProvider.Pickups_MysteryBox.AddListener(HandleMysteryBoxPickedUp);
        EventProvider.Pickups_Jetpack.AddListener(HandleJetpackPickedUp);
        EventProvider.Pickups_Magnet.AddListener(HandleMagnetPickedUp);
        EventProvider.Pickups_DoubleScore.AddListener(HandleDoubleScorePickedUp);
        EventProvider.Pickups_SpringShoes.AddListener(HandleSpringShoesPickedUp);
        EventProvider.Pickups_PogoStick.AddListener(HandlePogoStickPickedUp);
        EventProvider.Pickups_MysteryPowerup.AddListener(HandleMysteryPowerupPickedUp);
        EventProvider.Motor_Landed.AddListener(HandleCharacterLand);
        EventProvider.Motor_JumpStarted.AddListener(HandleCharacterJump);
        EventProvider.Motor_RollStarted.AddListener(HandleCharacterRoll);
        EventProvider.Motor_LaneChangeStarted.AddListener(HandleCharacterChangedLane);
        // Stumble, death and automatic revival share one handler, so hitting something counts
        // whichever way it ends.
        EventProvider.Motor_Stumble.AddListener(HandleCharacterStumble);
        EventProvider.Motor_Killed.AddListener(HandleCharacterStumble);
        EventProvider.Motor_AutoRevive.AddListener(HandleCharacterStumble);
        EventProvider.Route_BlockerPassed.AddListener(HandleBlockerPassed);
        AppManagers.CoreRunner.RunSessionData.Points.Current.OnChanged.Add(OnRunPointsChanged);
        AppManagers.Challenges.OnChallengeUpdated.Add(HandleChallengeUpdated);
        AppManagers.WordHunt.OnWordHuntCompleted.Add(HandleWordHuntCompleted);
        AppManagers.Profiles.OnProfileLoaded.Add(OnProfileLoaded);
    }

    /// <summary>Seconds played. A lane change costs the missions about staying in lane, not the clock.</summary>
    public void HandleRunTime(float delta)
    {
        // Only whole seconds are reported: 2.4 and a delta of 0.7 give 3.1, so 1 second goes out
        // and 0.1 stays in the total. A long frame may report several seconds at once.
        _runTimeTotal += delta;
        var seconds = (int)MathF.Floor(_runTimeTotal);
        if (seconds <= _runTimeValue) return;
        Notify(MissionTarget.StayInLane, seconds - _runTimeValue);
        _runTimeValue = seconds;
    }

    private void OnProfileLoaded(ProfileModel profile)
    {
        // The old profile is let go first. Otherwise its wallet would still count, and a profile
        // loaded twice would count double.
        if (_profile != null)
        {
            _profile.Wallet.OnCurrencyUpdated.Remove(HandleCurrencyUpdated);
            _profile.Stats.OnHighScoreChanged.Remove(HandleHighscoreChanged);
        }
        _profile = profile;
        profile.Wallet.OnCurrencyUpdated.Add(HandleCurrencyUpdated);
        profile.Stats.OnHighScoreChanged.Add(HandleHighscoreChanged);
    }

    /// <summary>
    /// None is how handlers say that nothing counts. It is stopped here, so they can pass it on
    /// without checking.
    /// </summary>
    private void Notify(MissionTarget target, int amount)
    {
        if (target != MissionTarget.None) TargetUpdate.Raise(target, amount);
    }

    /// <summary>
    /// Splits a signed change between two targets: 50 reports 50 to the first, -30 reports 30 to
    /// the second. Zero takes the second branch and reports an amount of 0, which adds no progress.
    /// </summary>
    private void HandleVariable(long amount, MissionTarget increaseTarget, MissionTarget decreaseTarget)
    {
        if (amount > 0) Notify(increaseTarget, (int)amount);
        else Notify(decreaseTarget, (int)-amount);
    }

    /// <summary>
    /// One pickup serves two kinds of mission: a magnet counts for PickupMagnets and for
    /// PickupPowerups.
    /// </summary>
    private void NotifyPowerup(MissionTarget target)
    {
        Notify(target, 1);
        Notify(MissionTarget.PickupPowerups, 1);
    }

    private void HandleLetterPickedUp() => Notify(MissionTarget.PickupWordTokens, 1);
    private void HandleMysteryBoxPickedUp() => Notify(MissionTarget.PickupMysteryBoxes, 1);
    private void HandleJetpackPickedUp() => NotifyPowerup(MissionTarget.PickupJetpacks);
    private void HandleMagnetPickedUp() => NotifyPowerup(MissionTarget.PickupMagnets);
    private void HandleDoubleScorePickedUp() => NotifyPowerup(MissionTarget.PickupScoreMultiplers);
    private void HandleSpringShoesPickedUp() => NotifyPowerup(MissionTarget.PickupSpringShoes);
    private void HandlePogoStickPickedUp() => NotifyPowerup(MissionTarget.PickupPogoSticks);
    private void HandleMysteryPowerupPickedUp() => Notify(MissionTarget.PickupPowerups, 1);
    private void HandleCharacterRoll() => Notify(MissionTarget.Roll, 1);
    private void HandleCharacterChangedLane(int _) => TargetReset.Raise(MissionTarget.StayInLane);
    private void HandleBlockerPassed() => Notify(MissionTarget.DodgeBarriers, 1);
    private void HandleHighscoreChanged(long _) => Notify(MissionTarget.BeatHighScore, 1);
    private void HandleWordHuntCompleted() => Notify(MissionTarget.CompleteWords, 1);

    /// <summary>
    /// Pickups and keys are counted apart: one pickup worth 3 keys adds 1 to PickupKeys and 3 to
    /// CollectKeys.
    /// </summary>
    private void HandleKeyPickedUp(int amount)
    {
        Notify(MissionTarget.PickupKeys, 1);
        Notify(MissionTarget.CollectKeys, amount);
    }

    /// <summary>
    /// Unlike keys, both targets grow by the number of coins, not by the number of pickups.
    /// </summary>
    private void HandleCoinsCollected(int coins)
    {
        Notify(MissionTarget.PickupCoins, coins);
        Notify(MissionTarget.CollectCoins, coins);
    }

    private void HandleCharacterLand()
    {
        var character = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull();
        // Where the system, the character or its graphics is missing, the pattern doesn't match
        // and the landing counts for nothing.
        if (character?.Graphics.OrNull() is { LandedOnTrain: true }) Notify(MissionTarget.BoardTrain, 1);
    }

    /// <summary>Jump pads jump by themselves.</summary>
    private void HandleCharacterJump(JumpEventData jump)
    {
        if (jump.IsUserTriggeredJump) Notify(MissionTarget.Jump, 1);
    }

    /// <summary>
    /// The kind of thing that was hit chooses the target, and a PowerBox counts as a bush. A cause
    /// without an entity, or with another kind, falls through to None, which Notify drops.
    /// </summary>
    private void HandleCharacterStumble(DeathCause cause) => Notify(cause.EntityType?.GameType switch
    {
        EntityGameType.Blocker => MissionTarget.StumbleIntoBarriers,
        EntityGameType.Bush or EntityGameType.PowerBox => MissionTarget.StumbleIntoBushes,
        EntityGameType.LightSignal => MissionTarget.StumbleIntoLights,
        EntityGameType.MovingTrain or EntityGameType.StaticTrain => MissionTarget.StumbleIntoTrains,
        _ => MissionTarget.None
    }, 1);

    private void OnRunPointsChanged()
    {
        var run = AppManagers.CoreRunner.RunSessionData;
        // Only the growth is reported: 120 points after 100 adds 20 to CollectScore. A fall in
        // points goes to None and is dropped.
        HandleVariable(run.Points.Current.Value - run.PrevPointsEarned, MissionTarget.CollectScore, MissionTarget.None);
    }

    private void HandleChallengeUpdated(string id, Challenges.Data.RewardState state)
    {
        // Only claims of the daily challenge go on; the id is compared without regard to case.
        if (state != Challenges.Data.RewardState.Claimed || !id.Equals(ChallengeManager.DailyChallengeId, StringComparison.OrdinalIgnoreCase)) return;
        Notify(MissionTarget.DailyChallengeClaim, 1);
        var tiers = AppManagers.Challenges.GetChallenge(id)?.RewardTiers;
        // The claim that leaves no tier open counts a second time, as completion: with three
        // tiers, the first two claims report DailyChallengeClaim alone and the third reports both.
        // A challenge that isn't found gives null, which is not true, so nothing is completed.
        if (tiers?.TrueForAll(tier => tier.State == Challenges.Data.RewardState.Claimed) == true) Notify(MissionTarget.DailyChallengeComplete, 1);
    }

    /// <summary>Paying for a mission about spending would finish it by itself.</summary>
    private void HandleCurrencyUpdated(Currency balance, int delta, RewardOrigin origin)
    {
        if (origin == RewardOrigin.MissionSkip) return;
        // Pairs each currency with a target for gaining and one for spending; the sign of delta
        // decides between them. Other currencies get None twice and stay uncounted.
        var (more, less) = balance.CurrencyType switch
        {
            CurrencyType.Coins => (MissionTarget.CollectCoins, MissionTarget.SpendCoins),
            CurrencyType.Keys => (MissionTarget.CollectKeys, MissionTarget.SpendKeys),
            CurrencyType.Hoverboards => (MissionTarget.CollectHoverboards, MissionTarget.SpendHoverboards),
            CurrencyType.HeadStarts => (MissionTarget.CollectHeadstarts, MissionTarget.SpendHeadstarts),
            CurrencyType.ScoreBoosters => (MissionTarget.CollectScoreBoosters, MissionTarget.SpendScoreBoosters),
            _ => (MissionTarget.None, MissionTarget.None)
        };
        HandleVariable(delta, more, less);
    }
}
