/*
 * Adapts the courier and board buttons of the collection to a challenge. Both ask a CrewAction of
 * their own kind which button to show and fall back on their base class when it returns null.
 * Cooldown, Play and Try each have a callback that fills in the rest timer or the challenge icon
 * when that button appears. A press on Play puts the choice into the player's look and hands it to
 * the SelectCrewStateInfo.
 */
using MAVRO.Content.Assets;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Conditions;
using MAVRO.Screens.Collection;

namespace MAVRO.Screens.Crew;

/// <summary>Runs for a challenge with the courier that is looked at. Those who rest can be woken.</summary>
public sealed class CharacterCrewActionButtonWidget : CharacterActionButtonWidget
{
    [Authored] private ImageLoader? _playChallengeIconLoader, _tryChallengeIconLoader;
    [Authored] private CooldownWidget _cooldown;
    private readonly CrewAction _crew = new(RequirementType.SelectedCharacter);

    /// <summary>
    /// SelectCrewSlice sets this before it shows an item. Without it CrewAction knows no
    /// requirements and the button acts as in the collection.
    /// </summary>
    public SelectCrewStateInfo? Info { set => _crew.Info = value; }

    public override void UpdateButton(string state)
    {
        base.UpdateButton(state);
        // The seconds are the length of a whole rest, not what is left of it. Below 1 the widget
        // hides its cooldown element.
        _cooldown.UpdateCooldownTime(state == ActionButtonType.Cooldown, _crew.GetCooldownTime(Item!.ID));
    }

    protected override string GetButtonType()
    {
        var character = (AvailableCharacter)Item!;
        // Courier and outfit must both be owned to count as owned. An owned courier in an outfit
        // not yet bought gets Try or Cooldown if the challenge lets it be tried, else the base
        // button.
        return _crew.GetButtonType(Item!.ID, character.IsOwned && character.IsOutfitOwned(SelectedSkin)) ?? base.GetButtonType();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // RefreshButton runs both when the timer expires and after a paid skip, so the button
        // leaves the Cooldown state either way.
        HookOnShowCallback(ActionButtonType.Cooldown, () => _crew.ShowCooldown(_cooldown, Item!.ID, RefreshButton));
        HookOnShowCallback(ActionButtonType.Play, () => _playChallengeIconLoader.OrNull()?.Request(_crew.Info?.UIData?.Icon));
        HookOnShowCallback(ActionButtonType.Try, () => _tryChallengeIconLoader.OrNull()?.Request(_crew.Info?.UIData?.Icon));
    }

    protected override void OnPlayButtonPressed() => _crew.HandleTravel(look => look.AddCharacter(new(Item!.ID, SelectedSkin)));
}

/// <summary>Runs for a challenge with the board that is looked at. Those that rest can be woken.</summary>
public sealed class BoardCrewActionButtonWidget : BoardActionButtonWidget
{
    [Authored] private ImageLoader? _playChallengeIconLoader, _tryChallengeIconLoader;
    [Authored] private CooldownWidget _cooldown;
    private readonly CrewAction _crew = new(RequirementType.SelectedHoverboard);

    public SelectCrewStateInfo? Info { set => _crew.Info = value; }

    public override void UpdateButton(string state)
    {
        base.UpdateButton(state);
        _cooldown.UpdateCooldownTime(state == ActionButtonType.Cooldown, _crew.GetCooldownTime(Item!.ID));
    }

    /// <summary>
    /// Differs from the courier when CrewAction returns null: an owned board with a skin not yet
    /// bought still gets Play, and the base class decides just for boards that aren't owned.
    /// </summary>
    protected override string GetButtonType() => _crew.GetButtonType(Item!.ID, Item.IsOwned && Item.IsSkinOwned(SelectedSkin)) ?? (Item.IsOwned ? ActionButtonType.Play : base.GetButtonType());

    protected override void OnCreated()
    {
        base.OnCreated();
        HookOnShowCallback(ActionButtonType.Cooldown, () => _crew.ShowCooldown(_cooldown, Item!.ID, RefreshButton));
        HookOnShowCallback(ActionButtonType.Play, () => _playChallengeIconLoader.OrNull()?.Request(_crew.Info?.UIData?.Icon));
        HookOnShowCallback(ActionButtonType.Try, () => _tryChallengeIconLoader.OrNull()?.Request(_crew.Info?.UIData?.Icon));
    }

    /// <summary>
    /// The run takes the board's active upgrades, not the skin that is looked at.
    /// </summary>
    protected override void OnPlayButtonPressed() => _crew.HandleTravel(look => look.AddBoard(BoardUpgradeIdentifier.FromID(Item!.ID), ((AvailableBoard)Item).GetActiveUpgrades()));
}
