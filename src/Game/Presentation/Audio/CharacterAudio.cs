/*
 * Turns events of the run into sound: short clips go out through PlayClip, while the jetpack loop,
 * the magnet loop and the revive sound have sources of their own that can be started and stopped.
 * OnCreated builds those sources and OnEnabled ties the handlers to motor, power, pickup and
 * animation events. The jetpack loop is shared by the jetpack and the headstart, so either can
 * start or stop it. Coins carry state from one to the next: a semitone step, a count along the
 * flight and the time of the last coin heard.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Sound;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Stumble;

namespace MAVRO.Presentation.Audio;

/// <summary>The sound of one moment of an animation.</summary>
[Authored]
public sealed class AnimationEventAudioMapping
{
    public CharacterAnimationEventType Key;
    public AudioClipInfo Value;
}

/// <summary>What is heard of the run character: steps aside, bumps, powers, and coins that rise in pitch.</summary>
public sealed class CharacterAudio : AudioHandler
{
    /// <summary>So many coins of a flight climb the whole curve.</summary>
    private const float CoinsOfAFlight = 216;

    /// <summary>In seconds. A magnet brings coins of three lanes at once: nearer together they are only noise.</summary>
    private const float BetweenCoins = 0.05f;
    /// <summary>
    /// Twelve steps make an octave and step 12 is the clip's normal pitch. The top, 28, is 28 / 12
    /// - 1 = 1.33 octaves up, about 2.5 times the normal pitch.
    /// </summary>
    private const int LowestStep = 12, HighestStep = 28;

    [Authored] private CharacterStumble _characterStumble;
    [Authored] private CharacterMotor _characterMotor;
    [Authored] private CharacterGraphicsController _characterGraphicsController;
    [Authored] private AudioClipInfo? _dodgeLeft, _dodgeRight, _hoverboardDodgeLeft, _hoverboardDodgeRight, _teleboardDodgeLeft, _teleboardDodgeRight;
    [Authored] private AudioClipInfo? _stumbleSound, _stumbleBushSound, _stumbleSideSound;
    [Authored] private AudioClipInfo? _powerupSound, _powerdownSound, _coinSound, _pickupSound, _jetpackLoop, _magnetLoop, _reviveSfx;

    /// <summary>In place of the usual ones.</summary>
    [Authored] private AudioClipInfo? _doubleScoreSound;
    /// <summary>
    /// Looked up by event id when the component is enabled. A pickup without an entry here gets
    /// _pickupSound.
    /// </summary>
    [Authored] private EventAudioMapping[] _ownPickupSounds = [];

    /// <summary>One for each tier.</summary>
    [Authored] private AudioClipInfo[] _headstartSound = [], _scoreBoosterSound = [];
    [Authored] private AnimationEventAudioMapping[] _animationSounds = [];

    /// <summary>In octaves, along the coins of a flight.</summary>
    [Authored] private KeyCurve _jetpackPitchCurve = KeyCurve.Linear;

    private readonly GlobalInt _headstartTier = VariableProvider.Instance.GetInt(IntVariableId.HeadstartTier)!;
    private readonly GlobalInt _scoreBoosterTier = VariableProvider.Instance.GetInt(IntVariableId.ScoreBoosterTier)!;
    private AudioSource? _jetpackSource, _magnetSource, _reviveSource;
    private int _semitone = LowestStep, _flySequence;
    /// <summary>
    /// Starts below zero so that a first coin at time 0 is already a full second from the last and
    /// isn't dropped.
    /// </summary>
    private float _lastCoinTime = -1;

    protected override void OnCreated()
    {
        _jetpackSource = AddSource(_jetpackLoop, VantorMixerGroup.Effects, loop: true);
        _magnetSource = AddSource(_magnetLoop, VantorMixerGroup.Effects, loop: true);
        // Plays in the UI group, so the mute that GameAudio puts on Effects during a pause doesn't
        // cover it, unlike the two loops.
        _reviveSource = AddSource(_reviveSfx, VantorMixerGroup.UI, loop: false);
        VariableProvider.Instance.SetBool(BoolVariableId.MuteIdleGadget, true); // until the main menu shows
    }

    protected override void OnEnabled()
    {
        SetupAudioSources();
        Listen(_characterGraphicsController.ModelGraphics.OnAnimationEventTriggered, OnAnimationEvent);
        Listen(EventProvider.Motor_Stumble, PlayStumble);
        Listen(EventProvider.Motor_Killed, OnKilled);
        Listen(EventProvider.Motor_LaneChangeStarted, OnLaneChange);
        Listen(EventProvider.Powerup_StateChanged, OnPowerChanged);
        Listen(EventProvider.Powerup_Restarted, OnPowerRestarted);
        Listen(EventProvider.Game_CharacterAutoRevive, PlayRevive);
        Listen(EventProvider.State_PlayerRevived, PlayRevive);
        Listen(EventProvider.State_CharacterDied, StopMagnetLoop);
        Listen(EventProvider.Audio_Revive, PlayRevive);
        Listen(EventProvider.Audio_CoinPickUp, PlayCoin);
        Listen(EventProvider.Powerup_HeadstartEngaged, PlayHeadstart);
        Listen(EventProvider.Powerup_HeadstartIncreased, PlayHeadstart);
        Listen(EventProvider.Powerup_HeadstartEnded, StopFlightLoop);
        Listen(EventProvider.Powerup_ScoreBoosterAdded, PlayScoreBooster);
        Listen(EventProvider.Pickups_Jetpack, ForgetFlight);
        foreach (var pickup in Pickups)
        {
            // Chosen once here and held by the listener below, so a later change to the mapping
            // isn't heard until the component is enabled again.
            var sound = Array.Find(_ownPickupSounds, own => own.EventId == pickup.EventId)?.AudioClipInfo ?? _pickupSound;
            Listen(pickup, () => PlayClip(sound));
        }
    }

    private static VantorEvent[] Pickups { get; } =
    [
        EventProvider.Pickups_Key, EventProvider.Pickups_CharacterLetter, EventProvider.Pickups_Letter, EventProvider.Pickups_MysteryBox,
        EventProvider.Pickups_SuperMysteryBox, EventProvider.Pickups_SeasonToken, EventProvider.Pickups_PogoStick,
    ];

    private void StopMagnetLoop() => _magnetSource?.Stop();

    private void PlayRevive()
    {
        _reviveSource?.Play();
        // Death stops the magnet loop without ending the power, so a revived character who still
        // has the magnet needs it back. The IsPlaying test keeps a running loop from starting over
        // when several revive events arrive.
        if (_characterGraphicsController.MagnetActive && _magnetSource is { IsPlaying: false } magnet) magnet.Play();
    }

    private void StopFlightLoop() => _jetpackSource?.Stop();
    /// <summary>
    /// Only a jetpack pickup sends the pitch curve back to its start; landing leaves the count as
    /// it is.
    /// </summary>
    private void ForgetFlight() => _flySequence = 0;
    private void OnPowerRestarted(PowerupStateData power) => PlayClip(FindPowerupSound(power.Type));
    /// <summary>
    /// A double score without a sound of its own falls through to the usual one, as the other
    /// powers do.
    /// </summary>
    private AudioClipInfo? FindPowerupSound(PowerType power) => (power == PowerType.DoubleScore ? _doubleScoreSound : null) ?? _powerupSound;

    private void PlayStumble(DeathCause cause) => PlayClip(_characterStumble.GetStumbleData(cause).StumbleType switch
    {
        StumbleType.Minor => _stumbleBushSound,
        StumbleType.Boundary => _stumbleSideSound,
        _ => _stumbleSound,
    });

    private void OnKilled(DeathCause cause)
    {
        // A death in the middle of a stumble adds no further bump sound.
        if (!cause.WasStumbling) PlayStumble(cause);
    }

    private void OnLaneChange(int direction)
    {
        var look = _characterGraphicsController;
        // Without a board the plain dodge is heard. The teleboard sound needs a board that can zap
        // sideways and neither jetpack nor pogostick active; other rides on a board get the
        // hoverboard sound.
        var (left, right) = !look.HoverboardActive ? (_dodgeLeft, _dodgeRight)
            : look.JetpackActive || look.PogostickActive || !CanZap(look.CurrentHoverboard) ? (_hoverboardDodgeLeft, _hoverboardDodgeRight)
            : (_teleboardDodgeLeft, _teleboardDodgeRight);
        // Direction 1 is right; any other value counts as left.
        PlayClip(direction == 1 ? right : left);
    }

    private static bool CanZap(Hoverboard? board)
    {
        // With no board the comparison against null is false, so the loop is skipped and the
        // answer is no.
        for (var i = 0; i < board?.Powers.Count; i++)
            if (board.Powers[i].PowerType == HoverboardPowerType.ZapSideways) return true;
        return false;
    }

    private void OnPowerChanged(PowerupStateData power)
    {
        // Just these two powers have a loop. For the rest it stays null and only the short clip
        // below is heard.
        var loop = power.Type == PowerType.Jetpack ? _jetpackSource : power.Type == PowerType.Magnet ? _magnetSource : null;
        if (power.Enabled) loop?.Play();
        else loop?.Stop();
        PlayClip(power.Enabled ? FindPowerupSound(power.Type) : _powerdownSound);
    }

    /// <summary>On the ground always the same. In the air each is a semitone over the last; in a flight they follow the curve.</summary>
    private void PlayCoin(bool inAir)
    {
        if (_coinSound == null) return;
        float octaves;
        if (_characterMotor.IsFlying)
        {
            // The count goes up after use, so the first coin reads the curve at 0, the 109th at
            // 108 / 216 = 0.5, and from the 217th on it stays at 1.
            octaves = _jetpackPitchCurve.At(Math.Min(_flySequence++ / CoinsOfAFlight, 1));
            // Coins taken in the air after a flight begin their climb from the bottom again.
            _semitone = LowestStep;
        }
        else
        {
            // The first coin in the air gives step 13, a pitch of 2^(1/12) or about 1.06; the 16th
            // reaches 28 and later ones stay there. One coin on the ground drops it back to 12.
            _semitone = inAir ? Math.Min(_semitone + 1, HighestStep) : LowestStep;
            octaves = _semitone / 12f - 1;
        }
        // Comes after the steps above, so a coin too close to be heard still moves the pitch on.
        // It doesn't renew the time, so a dense stream still sounds at intervals instead of
        // falling silent. A negative gap, from a clock that went back, lets the coin through.
        if (VantorTime.time - _lastCoinTime is >= 0 and < BetweenCoins) return;
        _lastCoinTime = VantorTime.time;
        // Equal bounds leave no room for a random pitch. They are written into the clip info
        // itself and stay until the next coin that is heard.
        _coinSound.MinPitch = _coinSound.MaxPitch = MathF.Pow(2, octaves);
        PlayClip(_coinSound);
    }

    private void PlayHeadstart()
    {
        // The loop starts only if the tier had a sound. An increase during a headstart comes
        // through here too.
        if (PlayTier(_headstartSound, _headstartTier.Value, "headstart")) _jetpackSource?.Play();
    }

    private void PlayScoreBooster() => PlayTier(_scoreBoosterSound, _scoreBoosterTier.Value, "score booster");

    private bool PlayTier(AudioClipInfo[] sounds, int tier, string what)
    {
        // Tiers count from 1 and the array from 0: with three sounds, tiers 1 to 3 play entries 0
        // to 2. Tier 0, or any tier with an empty array, only logs a warning.
        if (tier < 1 || tier > sounds.Length)
        {
            EngineLog.Warning($"Cannot find {what} audio for tier {tier}");
            return false;
        }
        PlayClip(sounds[tier - 1]);
        return true;
    }

    private void OnAnimationEvent(CharacterAnimationEventType eventType)
    {
        // The first entry with this key wins and later duplicates are not reached. An event
        // without an entry is silent.
        foreach (var sound in _animationSounds)
        {
            if (sound.Key != eventType) continue;
            PlayClip(sound.Value);
            return;
        }
    }
}
