/*
 * Makes the game's shared events and keeps them in a map by id. The first use of a static field
 * here runs the initializers from top to bottom: Instance gets its map, wrapper and log, then each
 * CreateEvent call adds one event to that map. Afterwards an event can be reached in two ways: by
 * its field, where the compiler checks the payload, or by its id, where the Try methods look it up
 * and check the payload at run time. Both lead to the same object, so a typed listener added by id
 * hears what is dispatched through the field.
 */
using MAVRO.App.State;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Missions.Achievements;
using MAVRO.Run.Hints;
using MAVRO.Run.Milestones;
using MAVRO.Run.Revive;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Routes;
using MAVRO.UI.Tabs;

namespace MAVRO.Events;

/// <summary>
/// The bus: every event, made once. Code that knows its event uses the field: <c>Listen(EventProvider.RunStarted, OnRunStarted)</c>.
/// </summary>
public sealed partial class EventProvider
{
    /// <summary>Stands first: the events below sign up with it while they are made.</summary>
    public static readonly EventProvider Instance = new();

    /// <summary>
    /// Initializers run in textual order only within one file. C# leaves the order between the
    /// files of a partial class open, so an event declared in another one could be made while
    /// Instance is still null. New events belong below Instance, in this file.
    /// </summary>
    public static readonly VantorEvent Pickups_Coin = CreateEvent(EventId.Pickups_Coin);
    public static readonly VantorEvent Pickups_Key = CreateEvent(EventId.Pickups_Key);
    /// <summary>
    /// Without a payload an event says only that something happened. TryAddListener by id then puts
    /// the listener on the event itself, not into the wrapper, and TryDispatchEvent by id can raise
    /// it.
    /// </summary>
    public static readonly VantorEvent Pickups_CharacterLetter = CreateEvent(EventId.Pickups_CharacterLetter);
    public static readonly VantorEvent Pickups_Letter = CreateEvent(EventId.Pickups_Letter);
    public static readonly VantorEvent Pickups_MysteryBox = CreateEvent(EventId.Pickups_MysteryBox);
    public static readonly VantorEvent Pickups_SuperMysteryBox = CreateEvent(EventId.Pickups_SuperMysteryBox);
    public static readonly VantorEvent Pickups_MysteryPowerup = CreateEvent(EventId.Pickups_MysteryPowerup);
    public static readonly VantorEvent Pickups_SeasonToken = CreateEvent(EventId.Pickups_SeasonToken);
    public static readonly VantorEvent Pickups_Jetpack = CreateEvent(EventId.Pickups_Jetpack);
    public static readonly VantorEvent Pickups_Magnet = CreateEvent(EventId.Pickups_Magnet);
    public static readonly VantorEvent Pickups_DoubleScore = CreateEvent(EventId.Pickups_DoubleScore);
    public static readonly VantorEvent Pickups_SpringShoes = CreateEvent(EventId.Pickups_SpringShoes);
    public static readonly VantorEvent Pickups_PogoStick = CreateEvent(EventId.Pickups_PogoStick);
    /// <summary>
    /// Carries a PowerType, so TryDispatchEvent with the id alone raises nothing and logs a
    /// warning; the value has to come along.
    /// </summary>
    public static readonly VantorEvent<PowerType> Gained_MysteryPowerup = CreateEvent<PowerType>(EventId.Gained_MysteryPowerup);
    /// <summary>
    /// By id, the payload type has to match exactly, because the check is for VantorEvent&lt;T&gt;
    /// and T is inferred from the argument. TryDispatchEvent(EventId.Gained_Coins, 5) infers int
    /// and goes out; with 5L it infers long, and only a warning is logged.
    /// </summary>
    public static readonly VantorEvent<int> Gained_Coins = CreateEvent<int>(EventId.Gained_Coins);
    public static readonly VantorEvent<int> Gained_Keys = CreateEvent<int>(EventId.Gained_Keys);
    public static readonly VantorEvent<int> Gained_SeasonTokens = CreateEvent<int>(EventId.Gained_SeasonTokens);
    public static readonly VantorEvent Pickups_TimeBooster = CreateEvent(EventId.Pickups_TimeBooster);

    public static readonly VantorEvent Game_SpeedChanged = CreateEvent(EventId.Game_SpeedChanged);
    public static readonly VantorEvent Game_CharacterAutoRevive = CreateEvent(EventId.Game_CharacterAutoRevive);
    public static readonly VantorEvent Game_CharacterCaught = CreateEvent(EventId.Game_CharacterCaught);
    public static readonly VantorEvent Game_CharacterHit = CreateEvent(EventId.Game_CharacterHit);
    public static readonly VantorEvent Game_CharacterHitByMovingTrain = CreateEvent(EventId.Game_CharacterHitByMovingTrain);
    /// <summary>
    /// This and the next are separate events with listeners of their own. The bus derives neither
    /// from the other, so code that cares for both has to listen to both.
    /// </summary>
    public static readonly VantorEvent Game_CharacterStumbled = CreateEvent(EventId.Game_CharacterStumbled);
    public static readonly VantorEvent Game_CharacterStumbledTwice = CreateEvent(EventId.Game_CharacterStumbledTwice);
    public static readonly VantorEvent Game_CharacterEnterTunnel = CreateEvent(EventId.Game_CharacterEnterTunnel);
    public static readonly VantorEvent Game_CharacterExitTunnel = CreateEvent(EventId.Game_CharacterExitTunnel);

    /// <summary>
    /// A listener that doesn't want the BoxOpenedEventData can be added by id. It is then kept in
    /// the wrapper, which hears of this event through RegisterDataLess.
    /// </summary>
    public static readonly VantorEvent<BoxOpenedEventData> Game_StateBoxOpened = CreateEvent<BoxOpenedEventData>(EventId.Game_StateBoxOpened);
    public static readonly VantorEvent Game_StateEscapeInput = CreateEvent(EventId.Game_StateEscapeInput);
    public static readonly VantorEvent Game_StateRewardMultiplied = CreateEvent(EventId.Game_StateRewardMultiplied);

    public static readonly VantorEvent Route_BlockerPassed = CreateEvent(EventId.Route_BlockerPassed);
    /// <summary>
    /// Scheduled and placed landings have the same payload type, so neither the compiler nor the
    /// check by id notices when one is used for the other. Only the field or the id tells them
    /// apart.
    /// </summary>
    public static readonly VantorEvent<RouteLandingInfo> Route_LandingScheduled = CreateEvent<RouteLandingInfo>(EventId.Route_LandingScheduled);
    public static readonly VantorEvent<RouteLandingInfo> Route_LandingPlaced = CreateEvent<RouteLandingInfo>(EventId.Route_LandingPlaced);

    /// <summary>
    /// Shares its payload type with Powerup_Restarted, so one method can listen to both. It is
    /// handed the PowerupStateData but not the id, so it can't ask the bus which of them called.
    /// </summary>
    public static readonly VantorEvent<PowerupStateData> Powerup_StateChanged = CreateEvent<PowerupStateData>(EventId.Powerup_StateChanged);
    public static readonly VantorEvent Powerup_ScoreBoosterActivated = CreateEvent(EventId.Powerup_ScoreBoosterActivated);
    public static readonly VantorEvent Powerup_ScoreBoosterAdded = CreateEvent(EventId.Powerup_ScoreBoosterAdded);
    public static readonly VantorEvent Powerup_ScoreBoosterMaxed = CreateEvent(EventId.Powerup_ScoreBoosterMaxed);

    public static readonly VantorEvent Powerup_HeadstartActivated = CreateEvent(EventId.Powerup_HeadstartActivated);
    public static readonly VantorEvent Powerup_HeadstartEngaged = CreateEvent(EventId.Powerup_HeadstartEngaged);
    public static readonly VantorEvent Powerup_HeadstartIncreased = CreateEvent(EventId.Powerup_HeadstartIncreased);
    public static readonly VantorEvent Powerup_HeadstartEnded = CreateEvent(EventId.Powerup_HeadstartEnded);

    public static readonly VantorEvent Powerup_GenericExpired = CreateEvent(EventId.Powerup_GenericExpired);
    public static readonly VantorEvent Powerup_PogoStickDisabled = CreateEvent(EventId.Powerup_PogoStickDisabled);
    public static readonly VantorEvent Powerup_InputDoubleTab = CreateEvent(EventId.Powerup_InputDoubleTab);
    public static readonly VantorEvent Powerup_ActivateHoverboard = CreateEvent(EventId.Powerup_ActivateHoverboard);

    public static readonly VantorEvent<PowerupStateData> Powerup_Restarted = CreateEvent<PowerupStateData>(EventId.Powerup_Restarted);

    public static readonly VantorEvent Motor_Landed = CreateEvent(EventId.Motor_Landed);
    /// <summary>
    /// The start of a jump has data, while landing, rolling and falling have none. A method that
    /// handles a jump and a landing therefore needs two signatures, or a small lambda that drops
    /// the payload.
    /// </summary>
    public static readonly VantorEvent<JumpEventData> Motor_JumpStarted = CreateEvent<JumpEventData>(EventId.Motor_JumpStarted);
    public static readonly VantorEvent Motor_RollStarted = CreateEvent(EventId.Motor_RollStarted);
    public static readonly VantorEvent Motor_RollFinished = CreateEvent(EventId.Motor_RollFinished);
    public static readonly VantorEvent Motor_FallStarted = CreateEvent(EventId.Motor_FallStarted);
    /// <summary>
    /// Only the start carries the int; the finish below has no payload. Whoever needs the number at
    /// the finish has to remember it from the start.
    /// </summary>
    public static readonly VantorEvent<int> Motor_LaneChangeStarted = CreateEvent<int>(EventId.Motor_LaneChangeStarted);
    public static readonly VantorEvent Motor_LaneChangeFinished = CreateEvent(EventId.Motor_LaneChangeFinished);
    public static readonly VantorEvent Motor_DiveStarted = CreateEvent(EventId.Motor_DiveStarted);
    public static readonly VantorEvent Motor_TeleportingStarted = CreateEvent(EventId.Motor_TeleportingStarted);
    public static readonly VantorEvent Motor_TeleportingFinished = CreateEvent(EventId.Motor_TeleportingFinished);
    /// <summary>
    /// Start and finish both carry the FlightMode, so a listener can match an end to its kind of
    /// flight without keeping the mode itself.
    /// </summary>
    public static readonly VantorEvent<FlightMode> Motor_FlightStarted = CreateEvent<FlightMode>(EventId.Motor_FlightStarted);
    public static readonly VantorEvent<FlightMode> Motor_FlightFinished = CreateEvent<FlightMode>(EventId.Motor_FlightFinished);
    /// <summary>
    /// The five impact events share one payload type, so a single method fits them all. Where the
    /// kind of impact matters, use one method or lambda for each, since the listener isn't told the
    /// id.
    /// </summary>
    public static readonly VantorEvent<CollisionEventData> Motor_ImpactFrontalLaneChange = CreateEvent<CollisionEventData>(EventId.Motor_ImpactFrontalLaneChange);
    public static readonly VantorEvent<CollisionEventData> Motor_ImpactFrontal = CreateEvent<CollisionEventData>(EventId.Motor_ImpactFrontal);
    public static readonly VantorEvent<CollisionEventData> Motor_ImpactLower = CreateEvent<CollisionEventData>(EventId.Motor_ImpactLower);
    public static readonly VantorEvent<CollisionEventData> Motor_ImpactUpper = CreateEvent<CollisionEventData>(EventId.Motor_ImpactUpper);
    public static readonly VantorEvent<CollisionEventData> Motor_ImpactSide = CreateEvent<CollisionEventData>(EventId.Motor_ImpactSide);
    /// <summary>
    /// DeathCause is also the payload of a stumble and of an auto revive, so receiving one doesn't
    /// mean that the runner was killed. Only the event that was heard tells that.
    /// </summary>
    public static readonly VantorEvent<DeathCause> Motor_Stumble = CreateEvent<DeathCause>(EventId.Motor_Stumble);
    public static readonly VantorEvent Motor_StumbleRecovered = CreateEvent(EventId.Motor_StumbleRecovered);
    public static readonly VantorEvent Motor_StumbleReset = CreateEvent(EventId.Motor_StumbleReset);
    public static readonly VantorEvent<DeathCause> Motor_Killed = CreateEvent<DeathCause>(EventId.Motor_Killed);
    public static readonly VantorEvent<DeathCause> Motor_AutoRevive = CreateEvent<DeathCause>(EventId.Motor_AutoRevive);

    public static readonly VantorEvent Tutorial_ArrowUp = CreateEvent(EventId.Tutorial_ArrowUp);
    public static readonly VantorEvent Tutorial_ArrowDown = CreateEvent(EventId.Tutorial_ArrowDown);
    public static readonly VantorEvent Tutorial_ArrowLeft = CreateEvent(EventId.Tutorial_ArrowLeft);
    public static readonly VantorEvent Tutorial_ArrowRight = CreateEvent(EventId.Tutorial_ArrowRight);
    public static readonly VantorEvent Tutorial_ShowDoubleTabForHoverboard = CreateEvent(EventId.Tutorial_ShowDoubleTabForHoverboard);
    public static readonly VantorEvent Tutorial_ShowPraiseFirst = CreateEvent(EventId.Tutorial_ShowPraiseFirst);
    public static readonly VantorEvent Tutorial_ShowPraiseLast = CreateEvent(EventId.Tutorial_ShowPraiseLast);

    public static readonly VantorEvent BootstrapCompleted = CreateEvent(EventId.BootstrapCompleted);
    public static readonly VantorEvent<Milestone> MilestoneCompleted = CreateEvent<Milestone>(EventId.MilestoneCompleted);
    /// <summary>
    /// RunStarted, State_PlayerStartedRun and State_GameStartedRun have three ids and three lists
    /// of listeners. Raising one doesn't raise the others here, so check which of them is
    /// dispatched at the moment you need before replacing one with another.
    /// </summary>
    public static readonly VantorEvent RunStarted = CreateEvent(EventId.RunStarted);
    public static readonly VantorEvent RunEnded = CreateEvent(EventId.RunEnded);
    /// <summary>
    /// Two hoverboard events with different payloads: this one passes a bool,
    /// UniqueHoverboardStateChanged a HoverboardStateChangedEvent. A listener can't be moved from
    /// one to the other without changing its parameter.
    /// </summary>
    public static readonly VantorEvent<bool> GlobalHoverboardStateChanged = CreateEvent<bool>(EventId.GlobalHoverboardStateChanged);
    public static readonly VantorEvent<bool> ScoringShowUpdated = CreateEvent<bool>(EventId.ScoringShowUpdated);
    public static readonly VantorEvent<int> RevivedWithKeys = CreateEvent<int>(EventId.RevivedWithKeys);
    public static readonly VantorEvent<ReviveChoiceEventInfo> ReviveChoiceMade = CreateEvent<ReviveChoiceEventInfo>(EventId.ReviveChoiceMade);
    public static readonly VantorEvent<HoverboardStateChangedEvent> UniqueHoverboardStateChanged = CreateEvent<HoverboardStateChangedEvent>(EventId.UniqueHoverboardStateChanged);

    public static readonly VantorEvent State_PlayerStartedRun = CreateEvent(EventId.State_PlayerStartedRun);
    public static readonly VantorEvent State_GameStartedRun = CreateEvent(EventId.State_GameStartedRun);
    public static readonly VantorEvent State_CharacterDied = CreateEvent(EventId.State_CharacterDied);
    public static readonly VantorEvent State_PlayerStartedRevive = CreateEvent(EventId.State_PlayerStartedRevive);
    public static readonly VantorEvent State_PlayerStartedReviveAd = CreateEvent(EventId.State_PlayerStartedReviveAd);
    public static readonly VantorEvent State_GameReviveAdWatchSuccess = CreateEvent(EventId.State_GameReviveAdWatchSuccess);
    public static readonly VantorEvent State_GameReviveAdWatchFailure = CreateEvent(EventId.State_GameReviveAdWatchFailure);
    public static readonly VantorEvent State_GameCountdownStarted = CreateEvent(EventId.State_GameCountdownStarted);
    public static readonly VantorEvent State_PlayerRevived = CreateEvent(EventId.State_PlayerRevived);
    public static readonly VantorEvent State_GameUnpaused = CreateEvent(EventId.State_GameUnpaused);
    public static readonly VantorEvent State_PlayerPausedRun = CreateEvent(EventId.State_PlayerPausedRun);
    public static readonly VantorEvent State_PlayerUnpausedRun = CreateEvent(EventId.State_PlayerUnpausedRun);
    public static readonly VantorEvent State_GameEndedRun = CreateEvent(EventId.State_GameEndedRun);
    public static readonly VantorEvent State_PlayerQuitRun = CreateEvent(EventId.State_PlayerQuitRun);
    public static readonly VantorEvent State_PlayerMovedStart = CreateEvent(EventId.State_PlayerMovedStart);
    public static readonly VantorEvent State_PlayerMovedEnd = CreateEvent(EventId.State_PlayerMovedEnd);
    public static readonly VantorEvent State_PlayerGetCurrencyPause = CreateEvent(EventId.State_PlayerGetCurrencyPause);
    public static readonly VantorEvent State_PlayerGetCurrencyUnpause = CreateEvent(EventId.State_PlayerGetCurrencyUnpause);

    public static readonly VantorEvent State_RunStatePlayEntered = CreateEvent(EventId.State_RunStatePlayEntered);
    public static readonly VantorEvent State_RoutePrepareStarted = CreateEvent(EventId.State_RoutePrepareStarted);
    /// <summary>
    /// The field's name differs from its id, State_StateMachineInitialized, which is what logs and
    /// callers by id use. T is the interface: dispatched by id from a variable of a concrete class,
    /// T would be inferred as that class and the check would fail. Pass it as IStateMachine, or use
    /// the field.
    /// </summary>
    public static readonly VantorEvent<IStateMachine> OnStateMachineInitialized = CreateEvent<IStateMachine>(EventId.State_StateMachineInitialized);
    public static readonly VantorEvent State_TLR_TimeRanOut = CreateEvent(EventId.State_TLR_TimeRanOut);
    public static readonly VantorEvent State_TLR_LimboDone = CreateEvent(EventId.State_TLR_LimboDone);
    public static readonly VantorEvent State_TLR_RunEndedDueToTime = CreateEvent(EventId.State_TLR_RunEndedDueToTime);

    public static readonly VantorEvent<RunHint> Ui_ShowHint = CreateEvent<RunHint>(EventId.Ui_ShowHint);
    public static readonly VantorEvent Ui_HideHints = CreateEvent(EventId.Ui_HideHints);
    /// <summary>
    /// Here too the names differ: the id is Ui_PopMultiplier. A search for only one of them misses
    /// the uses of the other.
    /// </summary>
    public static readonly VantorEvent Pop_Multiplier = CreateEvent(EventId.Ui_PopMultiplier);
    /// <summary>
    /// A bool payload lets one event report both states, so a listener has to handle false as well
    /// as true.
    /// </summary>
    public static readonly VantorEvent<bool> Ui_DropdownAllowed = CreateEvent<bool>(EventId.Ui_DropdownAllowed);
    public static readonly VantorEvent<Achievement> Ui_AchievementComplete = CreateEvent<Achievement>(EventId.Ui_AchievementComplete);
    public static readonly VantorEvent<string> Ui_DropdownShown = CreateEvent<string>(EventId.Ui_DropdownShown);
    public static readonly VantorEvent Ui_MainMenuShown = CreateEvent(EventId.Ui_MainMenuShown);
    public static readonly VantorEvent<bool> Ui_UpdateThinkingOverlay = CreateEvent<bool>(EventId.Ui_UpdateThinkingOverlay);
    public static readonly VantorEvent<UserWarning> Ui_UserWarning = CreateEvent<UserWarning>(EventId.Ui_UserWarning);
    public static readonly VantorEvent Ui_OpenBoosterWindow = CreateEvent(EventId.Ui_OpenBoosterWindow);
    public static readonly VantorEvent<TabNavigation> Ui_ChannelTabNavigation = CreateEvent<TabNavigation>(EventId.Ui_ChannelTabNavigation);

    public static readonly VantorEvent Audio_KeysObtained = CreateEvent(EventId.Audio_KeysObtained);
    public static readonly VantorEvent Audio_ClosingUi = CreateEvent(EventId.Audio_ClosingUi);
    public static readonly VantorEvent Audio_SpendingCoins = CreateEvent(EventId.Audio_SpendingCoins);
    public static readonly VantorEvent Audio_MysteryBoxOpen = CreateEvent(EventId.Audio_MysteryBoxOpen);
    public static readonly VantorEvent Audio_Pling = CreateEvent(EventId.Audio_Pling);
    public static readonly VantorEvent Audio_GuiTab = CreateEvent(EventId.Audio_GuiTab);
    public static readonly VantorEvent Audio_GuiClosePopup = CreateEvent(EventId.Audio_GuiClosePopup);
    public static readonly VantorEvent Audio_NewHighScore = CreateEvent(EventId.Audio_NewHighScore);
    public static readonly VantorEvent Audio_NormalDropdown = CreateEvent(EventId.Audio_NormalDropdown);
    public static readonly VantorEvent Audio_SpecialDropdown = CreateEvent(EventId.Audio_SpecialDropdown);
    public static readonly VantorEvent Audio_GuardProximity = CreateEvent(EventId.Audio_GuardProximity);
    public static readonly VantorEvent Audio_UnlockTier = CreateEvent(EventId.Audio_UnlockTier);
    public static readonly VantorEvent Audio_GuiCash = CreateEvent(EventId.Audio_GuiCash);
    public static readonly VantorEvent<bool> Audio_CoinPickUp = CreateEvent<bool>(EventId.Audio_CoinPickUp);
    /// <summary>
    /// Floats need their suffix when dispatched by id: 0.5f matches, while 0.5 is inferred as
    /// double and 1 as int, and both end in a warning. Through the field, the compiler converts the
    /// 1 and rejects the 0.5.
    /// </summary>
    public static readonly VantorEvent<float> Audio_CoinCountup = CreateEvent<float>(EventId.Audio_CoinCountup);
    public static readonly VantorEvent<float> Audio_KeyCountup = CreateEvent<float>(EventId.Audio_KeyCountup);
    /// <summary>
    /// The bus doesn't link this to the two narrower stop events below. Raising it calls its own
    /// listeners only, so whoever plays a countup and should obey both has to listen to both.
    /// </summary>
    public static readonly VantorEvent Audio_StopAll = CreateEvent(EventId.Audio_StopAll);
    public static readonly VantorEvent Audio_StopCoinCountup = CreateEvent(EventId.Audio_StopCoinCountup);
    public static readonly VantorEvent Audio_StopKeyCountup = CreateEvent(EventId.Audio_StopKeyCountup);
    public static readonly VantorEvent Audio_IdleGadget_Spray = CreateEvent(EventId.Audio_IdleGadget_Spray);
    public static readonly VantorEvent Audio_Revive = CreateEvent(EventId.Audio_Revive);

    /// <summary>
    /// Instance fields are set while Instance is being made, so the map is there before the first
    /// event is added, although it is written below them. BaseEvent is what events with and without
    /// a payload have in common; the methods that look up an id test for the exact kind afterwards.
    /// </summary>
    private readonly Dictionary<EventId, BaseEvent> _eventMap = new(new EventIdComparer());
    /// <summary>
    /// Holds listeners added by id without a payload to events that have one. They aren't in the
    /// event's own list, so RemoveListener on the event doesn't find them: take them out with
    /// TryRemoveListener and the same id.
    /// </summary>
    private readonly DataLessEventWrapper _dataLessWrapper = new();
    /// <summary>
    /// Takes the warnings of the methods that work by id, when an event's payload isn't of the kind
    /// they were asked for.
    /// </summary>
    private readonly Log _logger = new(LogChannels.Engine("EventProvider", LogLevel.Warning));

    /// <summary>
    /// Each id can be made once. A second event with the id of RunStarted would make Add throw an
    /// ArgumentException; from a field initializer it surfaces as a TypeInitializationException,
    /// and then no field of this class can be used. A new event needs an id of its own.
    /// </summary>
    public static VantorEvent CreateEvent(EventId id)
    {
        var made = new VantorEvent(id);
        Instance._eventMap.Add(id, made);
        return made;
    }

    /// <summary>
    /// T is settled here for as long as the event lives, and lookups by id are checked against it.
    /// Changing it breaks users of the field at compile time, but callers by id only at run time,
    /// with a warning, so search for the id too.
    /// </summary>
    public static VantorEvent<T> CreateEvent<T>(EventId id)
    {
        var made = new VantorEvent<T>(id);
        // The same map as for plain events, so an id stands either for an event with a payload or
        // for one without, not for both. The wrapper isn't told here: RegisterDataLess does that,
        // once for each event.
        Instance._eventMap.Add(id, made);
        return made;
    }
}
