/*
 * Draws one prize in the daily row and holds the film button for it. Initialize compares the
 * prize's index with the number of films watched to choose between claimed, current and upcoming.
 * SetCurrent binds or hides the button, and a watched film marks the prize claimed and reports its
 * index to the owner. The owner then calls ShowWatchButton on the next widget.
 */
using MAVRO.Ads.Placements;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Films;

/// <summary>A prize of the day: taken, next, or still to come.</summary>
public sealed class DailyVideoWidget : Component
{
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] private Rect _adsButtonRoot;

    /// <summary>The button is as wide as the row, and stands in its middle whichever prize it belongs to.</summary>
    [Authored] private float _wayToNeighbour = 286;
    [Authored] private ModularRewardWidget _rewards;

    /// <summary>The same before the glow of the last one.</summary>
    [Authored] private ModularRewardWidget? _finalReward;
    [Authored] private SceneObject? _claimableSpinEffect, _finalGlowEffect, _finalMessageText, _stepNextUnclaimed, _stepNextUnclaimedNotFinal;
    [Authored] private SceneObject _claimedContainer, _claimedCheckmark, _currentRewardFrame;
    [Authored] private MAVROButton _infoButton;

    private int _index;
    private Action<int>? _videoWatchedAction;
    private RewardItemData _rewardItemData = new();

    /// <param name="watched">Films of the day, today.</param>
    public void Initialize(RewardItemData reward, int index, int fixedCount, int watched, Action<int> onWatched)
    {
        (_rewardItemData, _index, _videoWatchedAction) = (reward, index, onWatched);
        _rewards.SetData(reward);
        _finalReward.OrNull()?.SetData(reward);
        // The offset cancels the widget's distance from the middle of the row. With 5 prizes and a
        // step of 286, index 0 moves by 572, index 2 by 0 and index 4 by -572. It is added to the
        // present position, so a second Initialize on the same copy would shift the button again.
        _adsButtonRoot.AnchoredPosition += new Vector2(((fixedCount - 1) / 2f - index) * _wayToNeighbour, 0);
        Listen(_adsButton.OnWatchedAdSuccess, HandleAdWatched);
        // Names this very prize as the gift for the film, in place of the placement's own reward.
        _adsButton.Gifts = () => [_rewardItemData];
        _infoButton.OnClick.Add(ShowContents);
        var isLast = index == fixedCount - 1;
        Switch(_finalMessageText, isLast);
        // The last prize glows until it is taken, whereas its message above stays on afterwards.
        Switch(_finalGlowEffect, isLast && watched <= index);
        Switch(_stepNextUnclaimed, watched < index);
        Switch(_stepNextUnclaimedNotFinal, watched < index && !isLast);
        _infoButton.SceneObject.Active = watched <= index && reward.Type == RewardType.LootBox;
        // With 2 films watched, indexes 0 and 1 are claimed, 2 is current, and from 3 on they are
        // neither.
        SetClaimed(index < watched);
        SetCurrent(index == watched);
    }

    /// <summary>
    /// For a prize that was still to come, once the one before it has been watched; it also fetches
    /// the film.
    /// </summary>
    public void ShowWatchButton()
    {
        SetCurrent(true);
        Switch(_stepNextUnclaimed, false);
        Switch(_stepNextUnclaimedNotFinal, false);
    }

    private static void Switch(SceneObject? part, bool isOn) => part.OrNull()?.Active = isOn;

    private void HandleAdWatched()
    {
        // Hiding the button first raises its turn count, which keeps it from binding itself again
        // after this event. The owner is told last but still within the event, as the button
        // settles the film as paid once its listeners return.
        SetCurrent(false);
        SetClaimed(true);
        Switch(_stepNextUnclaimed, false);
        Switch(_stepNextUnclaimedNotFinal, false);
        Switch(_finalGlowEffect, false);
        _infoButton.SceneObject.Active = false;
        _videoWatchedAction?.Invoke(_index);
    }

    private void SetClaimed(bool isClaimed) => _claimedContainer.Active = _claimedCheckmark.Active = isClaimed;

    /// <summary>Only the next one has a film fetched.</summary>
    private void SetCurrent(bool isCurrent)
    {
        // The root goes on before the button is bound, since the button requests a film in
        // Initialize only after it has been created.
        _adsButtonRoot.SceneObject.Active = _currentRewardFrame.Active = isCurrent;
        Switch(_claimableSpinEffect, isCurrent);
        if (isCurrent) _adsButton.Initialize(AdPlacementOptionsId.DailyVideoID, RequestType.Single);
        else _adsButton.Hide();
    }

    private void ShowContents()
    {
        // A box without data is logged, and no popup opens.
        if (GameDataManager.Instance.LootBoxes?.GetLootBoxData(_rewardItemData.ID) is { } box)
            LootTableContentPopupStateInfo.Open(box);
        else EngineLog.Error("No loot box data found for " + _rewardItemData.ID + ". Skipping info panel display.");
    }
}
