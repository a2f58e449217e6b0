/*
 * Keeps track of the powers that run and decides which of them is seen. Events lead to the Set
 * methods, which note the power, then apply or remove its animation set and show or hide its
 * props. A flag says that a power runs, not that it is visible: flight and pogo stick cover board
 * and spring shoes, and a board covers the shoes. When the covering power ends, ShowWhatStillRuns
 * or SetHoverboardState brings back what was underneath.
 */
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Boards;
using MAVRO.Runner.Hoverboards;
using MAVRO.Runner.Powers;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Characters;

/// <summary>Powers overlap: whatever ends gives way to what still runs.</summary>
public sealed partial class CharacterGraphicsController
{
    private const float HeadstartBoostTime = 1.7f;
    private const int HeadstartTierWithPuff = 3, HighestScoreBoosterTier = 3;

    /// <summary>
    /// Both tiers are looked up while the object is being constructed, so the provider has to know
    /// them by then.
    /// </summary>
    private readonly GlobalInt _headstartTier = VariableProvider.Instance.GetInt(IntVariableId.HeadstartTier)!;
    private readonly GlobalInt _scoreBoosterTier = VariableProvider.Instance.GetInt(IntVariableId.ScoreBoosterTier)!;
    private Hoverboard? _mainHoverboard, _randomHoverboard;
    /// <summary>
    /// Set when another board takes the place of the running main board, so that the main one
    /// returns after a random board. Cleared when a board that isn't random ends.
    /// </summary>
    private bool _restartDefaultHoverboard;

    public bool MagnetActive { get; set; }
    public bool SpringShoesActive { get; set; }
    public bool PogostickActive { get; set; }

    /// <summary>Also during a head start.</summary>
    public bool JetpackActive { get; set; }

    /// <summary>A board power runs, even while the board is hidden by a flight.</summary>
    public bool HoverboardActive { get; set; }
    /// <summary>
    /// Stays set while a flight or pogo stick hides the board, because ShowWhatStillRuns needs it.
    /// It becomes null when the board is hidden and its power has ended.
    /// </summary>
    public Hoverboard? CurrentHoverboard { get; private set; }
    /// <summary>
    /// The null test matters: with no main board and no current one the two would be equal, and a
    /// board would seem to be active.
    /// </summary>
    public bool IsDefaultBoardActive => CurrentHoverboard != null && CurrentHoverboard == _mainHoverboard;
    public bool IsRandomBoardActive => _randomHoverboard != null && CurrentHoverboard == _randomHoverboard;

    public void SetMainHoverboard(Hoverboard? board) => _mainHoverboard = board;

    /// <summary>The player chose another board, or other upgrades.</summary>
    public void HandleBoardChanged(string boardId, string[] activeUpgradeIds)
    {
        _shouldAutoLoadBoard = false;
        _propsController.LoadAndSpawnHoverboard(boardId, BoardPurpose.Run, activeUpgradeIds, _propsController.HideHoverboard);
    }

    public void ShowRandomHoverboard(Hoverboard board, HoverboardLoader loader)
    {
        _propsController.SpawnRandomHoverboard(loader);
        // Noted before the state changes, so IsRandomBoardActive is true as soon as this board
        // becomes the current one.
        _randomHoverboard = board;
        SetHoverboardState(true, board, random: true);
    }

    public void SetHoverboardState(bool on, Hoverboard? board, bool random)
    {
        // On an inactive character both switching on and switching off are ignored.
        if (!SceneObject.ActiveInHierarchy) return;
        if (on)
        {
            // Say the main board runs and a random one comes: the main one is hidden and
            // remembered, then the random one is activated. When that ends, the branch below
            // removes it and activates the main board again.
            if (IsDefaultBoardActive)
            {
                _restartDefaultHoverboard = true;
                HideBoardPower();
            }
            ActivateHoverboard(board, random);
        }
        else if (IsRandomBoardActive)
        {
            DeactivateHoverboard();
            if (_restartDefaultHoverboard) ActivateHoverboard(_mainHoverboard, random: false);
        }
        else
        {
            DeactivateHoverboard();
            _restartDefaultHoverboard = false;
            // The shoes' power went on under the board, so their animations come back now.
            if (SpringShoesActive) ShowSpringShoes();
        }
    }

    public void SetFlightState(bool on, FlightMode mode)
    {
        // Set before anything is hidden: HideHoverboard reads it and then leaves the run speed
        // alone, so the speed of 1 set below survives.
        JetpackActive = on;
        if (on)
        {
            SetGrind(false);
            SetAir(jumping: false, falling: false);
            Apply(_animationConfig.JetpackOverride);
            _propsController.ShowFlight(true, mode);
            SetRunSpeed(1);
            HideWhatCantBeRidden();
            return;
        }
        Remove(_animationConfig.JetpackOverride);
        _propsController.ShowFlight(false, mode);
        // Must come before ShowWhatStillRuns, which sets the speed back to 1 if a board or the
        // shoes return.
        SetRunSpeed(SpeedModifier);
        ShowWhatStillRuns();
    }

    public void SetPogostickState(bool on)
    {
        PogostickActive = on;
        if (on)
        {
            Apply(_animationConfig.PogostickOverride);
            _propsController.ShowPogostick(true);
            HideWhatCantBeRidden();
            return;
        }
        Remove(_animationConfig.PogostickOverride);
        _propsController.ShowPogostick(false);
        // Landing and falling may have left the stick's effects in either state, so they are
        // switched off with it.
        _effectsController.ShowPogostickEffects(false);
        ShowWhatStillRuns();
    }

    public void SetSpringShoesState(bool on)
    {
        SpringShoesActive = on;
        // Under a board only the flag is noted; the shoes show when the board's power ends.
        if (on && !HoverboardActive) ShowSpringShoes();
        if (on) return;
        Remove(_animationConfig.SpringShoesOverride);
        // A running board keeps its own speed of 1 when the shoes end.
        if (!HoverboardActive) SetRunSpeed(SpeedModifier);
    }

    public void SetMagnetState(bool on)
    {
        // The magnet is independent of the other powers: nothing covers it, and it covers nothing.
        MagnetActive = on;
        _propsController.ShowMagnet(on);
        if (on) _effectsController.MoveCoinVFXToMagnet();
        else _effectsController.ResetCoinVFX();
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_HasMagnet, on);
    }

    public void ShowHoverboard(Hoverboard? board, bool random)
    {
        // The board may be null. Then no constraints are updated, but override, props and trigger
        // follow all the same.
        CurrentHoverboard = board;
        board?.AnimationData?.UpdateAnimationConstraints(_animationSelectors);
        Apply(_animationConfig.HoverboardOverride);
        _propsController.ShowHoverboard(random);
        SetRunSpeed(1);
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_GetOnBoard);
    }

    /// <summary>While its power runs, the board keeps its place and comes back.</summary>
    public void HideHoverboard()
    {
        // Depends on the flag, so whoever ends the power must clear HoverboardActive before
        // calling this.
        if (!HoverboardActive) CurrentHoverboard = null;
        Remove(_animationConfig.HoverboardOverride);
        _propsController.HideHoverboard();
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_SkipFall, false);
        SetGrind(false);
        if (!SpringShoesActive && !JetpackActive) SetRunSpeed(SpeedModifier);
    }

    private void OnPowerupStateChanged(PowerupStateData power)
    {
        switch (power.Type)
        {
            case PowerType.DefaultBoard: SetHoverboardState(power.Enabled, _mainHoverboard, random: false); break;
            case PowerType.Magnet: SetMagnetState(power.Enabled); break;
            case PowerType.SpringShoes: SetSpringShoesState(power.Enabled); break;
            // Only the end of a random board is handled here. Its start comes through
            // ShowRandomHoverboard, which brings the board and its loader.
            case PowerType.RandomBoard when !power.Enabled: SetHoverboardState(false, _randomHoverboard, random: true); break;
        }
    }

    private void HandleOnFlightStarted(FlightMode mode) => SetFlightState(true, mode);
    private void HandleOnFlightFinished(FlightMode mode) => SetFlightState(false, mode);
    private void HandlePogostickEnabled() => SetPogostickState(true);
    private void HandlePogostickDisabled() => SetPogostickState(false);

    private void OnHeadstartIncreased()
    {
        _animator?.SetTrigger(CharacterAnimatorConstants.ParamTrigger_GetOnBoard);
        _effectsController.ShowFlightBoostEffect(HeadstartBoostTime);
        // At tier 2 there is only the boost, from tier 3 on the puff as well.
        if (_headstartTier.Value >= HeadstartTierWithPuff) _effectsController.ShowFlightPuffEffect(FlightMode.Headstart);
    }

    private void HandleScoreBoosterActivated()
    {
        var isMaxed = _scoreBoosterTier.Value >= HighestScoreBoosterTier;
        _effectsController.ShowScoreBoosterEffects(_scoreBoosterTier.Value, isMaxed);
        // Sent for each booster that finds the tier at 3 or more, not just for the first.
        if (isMaxed) EventProvider.Powerup_ScoreBoosterMaxed.DispatchEvent();
    }

    private void ActivateHoverboard(Hoverboard? board, bool random)
    {
        HoverboardActive = true;
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_HasHoverboard, true);
        // During a flight or on the pogo stick the power is noted, but the board isn't shown.
        // ShowWhatStillRuns does that later.
        if (!JetpackActive && !PogostickActive)
        {
            ShowHoverboard(board, random);
            return;
        }
        CurrentHoverboard = board; // it comes after the landing
        _propsController.HideHoverboard();
    }

    private void DeactivateHoverboard()
    {
        // Asked before HideBoardPower, which empties CurrentHoverboard; afterwards the random
        // board could no longer be recognised and would not be removed.
        if (IsRandomBoardActive)
        {
            _randomHoverboard = null;
            _propsController.RemoveRandomHoverboard();
        }
        HideBoardPower();
    }

    private void HideBoardPower()
    {
        // Cleared first, so HideHoverboard forgets the board as well as hiding it.
        HoverboardActive = false;
        _animator?.SetBool(CharacterAnimatorConstants.ParamBool_HasHoverboard, false);
        HideHoverboard();
    }

    /// <summary>In the air there is no board underfoot, and no springs.</summary>
    private void HideWhatCantBeRidden()
    {
        // Hides the board without ending its power, so flag and board stay for the return.
        if (HoverboardActive) HideHoverboard();
        if (SpringShoesActive) Remove(_animationConfig.SpringShoesOverride);
    }

    private void ShowWhatStillRuns()
    {
        // Outside play nothing comes back, though the flags still say what runs.
        if (!_isInPlayState) return;
        // The board goes before the shoes. If both run, the shoes wait until the board's power
        // ends.
        if (HoverboardActive) ShowHoverboard(CurrentHoverboard, IsRandomBoardActive);
        else if (SpringShoesActive) ShowSpringShoes();
    }

    private void ShowSpringShoes()
    {
        Apply(_animationConfig.SpringShoesOverride);
        SetRunSpeed(1);
    }

    private void Apply(AnimationOverrideSet set)
    {
        if (_animator != null) set.ApplyOverride(_animator, _defaultAnimatorController);
    }

    private void Remove(AnimationOverrideSet set)
    {
        if (_animator != null) set.RemoveOverride(_animator, _defaultAnimatorController);
    }
}
