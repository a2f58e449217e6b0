/*
 * Plays the flight of a gained multiplier and keeps a second mark in step with whether there is a
 * bonus multiplier. TriggerFlyToAnimation sets the picture and the amount, switches the flying
 * part on and plays it; OnArrived switches it off again and raises OnAnimationDone for whoever
 * started it. Apart from that, OnEnabled listens for purchases, merged profiles, processed game
 * data and a change of character or board, which all lead to Refresh.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Profile;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.TopBar;

/// <summary>The kite of the score multiplier. A mark on it says that more than the missions counts, and what is gained comes flying to it.</summary>
public sealed class MultiplierIcon : Component
{
    [Authored] private Image? _secondaryMultiplierIcon;
    [Authored] private Image? _animatedIcon;
    [Authored] private SceneObject _flyToAnimationRoot;
    [Authored] private UIAnimation? _uiAnimation;
    [Authored] private Label? _animatedStarText;

    /// <summary>At once where there is nothing to play.</summary>
    public event Action? OnAnimationDone;

    public void TriggerFlyToAnimation(int amount, ScoreMultiplierType type)
    {
        // The event is raised here before the method returns, so a caller must add its handler
        // before it calls.
        if (amount < 1 || !_uiAnimation.IsAlive())
        {
            OnAnimationDone.Raise();
            return;
        }
        if (_animatedIcon.IsAlive() && SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetScoreMultiplierIcon(type) is { } icon)
            _animatedIcon.Sprite = icon;
        // OnEnabled and OnArrived leave this off, so it has to be switched on before the animation
        // plays.
        _flyToAnimationRoot.Active = true;
        if (_animatedStarText.IsAlive()) _animatedStarText.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
        _uiAnimation.Play(null, OnArrived);
    }

    public void Refresh()
    {
        if (_secondaryMultiplierIcon.IsAlive()) _secondaryMultiplierIcon.SceneObject.Active = AppManagers.ScoreMultiplier.HasAnyBonusMultiplier;
    }

    protected override void OnEnabled()
    {
        // A flight cut short by disabling never got to OnArrived, and its picture would otherwise
        // still be there.
        _flyToAnimationRoot.Active = false;
        Listen(AppManagers.Shop.PurchaseComplete, OnPurchase);
        Listen(AppManagers.Profiles.OnProfileMerged, OnProfileMerged);
        Listen(GameDataManager.Instance.OnGameDataProcessed, Refresh);
        Listen(AppManagers.Characters.OnSelectedCharacterChanged, OnCharacterChanged);
        Listen(AppManagers.Boards.OnSelectedBoardChanged, OnBoardChanged);
        Refresh();
    }

    private void OnArrived()
    {
        _flyToAnimationRoot.Active = false;
        OnAnimationDone.Raise();
    }

    private void OnPurchase(ProductData product) => Refresh();
    private void OnProfileMerged(ProfileModel profile) => Refresh();
    private void OnCharacterChanged(CharacterOutfitIdentifier character) => Refresh();
    private void OnBoardChanged(AvailableBoard? board) => Refresh();
}
