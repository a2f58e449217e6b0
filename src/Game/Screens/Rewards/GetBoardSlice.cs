/*
 * Shows a won board under the selected character. SetData hides the name and the model, loads the
 * rider and, once that is done, the board; OnBoardLoaded then reveals both with sound and
 * animation. UpdateSlice meanwhile turns the view by the timer of the base class, whether or not
 * the loading is over.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Events;
using MAVRO.Presentation.Characters;

namespace MAVRO.Screens.Rewards;

/// <summary>A new board, or a new power for one, ridden by the courier who runs. It is seen from several sides in turn.</summary>
public sealed class GetBoardSlice : GetItemSlice
{
    [Authored] private RichTextLocalized _localizedBoardName;
    [Authored] private Transform _rotatingTransform;
    [Authored] private Vector3[] _targetAngles = [];

    /// <summary>Seconds for each side.</summary>
    [Authored] private float _switchRotationTime = 1;
    private BoardUpgradeIdentifier _boardUpgradeId;
    private BoardVariationData? _purchasedVariationData;

    public override void SetData(RewardSliceStateInfo info)
    {
        _boardUpgradeId = info.RewardData!.GetBoardUpgradeId();
        _purchasedVariationData = AppManagers.Boards.GetBoardVariationData(_boardUpgradeId);
        // Hidden until OnBoardLoaded, so that no name stands there without its board.
        _localizedBoardName.SceneObject.Active = false;
        _characterModel.SetVisible(false);
        _characterModel.EnableFallback = true;
        var rider = AppManagers.Characters.SelectedCharacter;
        // The board is requested only in the rider's callback, and its active upgrades are read at
        // that moment.
        _characterModel.LoadAndShowCharacter(rider.Character!, rider.Outfit, OutfitVisualMode.Menu, useOutfitPoseAnimator: false,
            () => _characterModel.LoadAndShowHoverboard(_boardUpgradeId.Board!, AppManagers.Boards.GetBoardActiveUpgrades(_boardUpgradeId.Board), OnBoardLoaded));
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        // Jumps from side to side without blending. With 3 angles of 1 second each, 4.2 seconds
        // give 4 % 3 = 1, the second angle. It needs at least one angle and a time above zero.
        _rotatingTransform.LocalAngles = _targetAngles[(int)(_timer / _switchRotationTime) % _targetAngles.Length];
    }

    private void OnBoardLoaded()
    {
        _characterModel.SetVisible(true);
        _characterModel.PrepareForHoverboardPreview();
        _localizedBoardName.SceneObject.Active = true;
        // Passed as a function, so the name is worked out when the label asks for it.
        _localizedBoardName.SetText(() => _boardUpgradeId.IsDefault
            ? LocalizationHelper.GetBoardName(_boardUpgradeId.Board!)
            : LocalizationHelper.GetBoardPowerName(_purchasedVariationData));
        EventProvider.Audio_NewHighScore.DispatchEvent();
        _characterModel.PlayHoverboardUnlockAnimation();
    }
}
