/*
 * Draws one reward of the row and moves it through its states. Initialize comes first and sets the
 * icon, the state and whether another place follows. TryShow then reveals the reward and its
 * arrow, and each MoveOn takes the place one step further, from next to current to claimed.
 * UpdateVisuals derives the glow and both overlays from the state alone, so it has to follow each
 * change.
 */
using MAVRO.App;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.UI.Tooltips;

namespace MAVRO.Run.Revive;

public enum ReviveRewardState { Inactive, Current, Claimed, Next }

/// <summary>One place in the row of rewards.</summary>
public sealed class MultipleReviveRewardItem : Component
{
    [Authored] private SceneObject _spinGlow, _reward, _arrow, _claimedOverlay, _nextOverlay;
    [Authored] private Image _icon;
    [Authored] private IconCollection? _icons;

    /// <summary>Holds the words about the reward that was touched.</summary>
    [Authored] private Rect? _tooltipContainer;
    private ReviveRewardState _state;
    private bool _hasNext;
    private string _id = "";

    /// <summary>
    /// Index 0 starts as the current place, the others as next. In a row of three, indexes 0 and 1
    /// have a successor and get an arrow in TryShow, index 2 doesn't.
    /// </summary>
    public void Initialize(RewardItemData reward, int index, int count)
    {
        _id = reward.ID ?? "";
        if (_icons?.GetIcon(_id) is { } icon) _icon.Sprite = icon;
        (_spinGlow.Active, _arrow.Active, SceneObject.Active) = (false, false, true);
        (_state, _hasNext) = (index == 0 ? ReviveRewardState.Current : ReviveRewardState.Next, index + 1 < count);
        UpdateVisuals();
    }

    public void TryShow()
    {
        if (_state == ReviveRewardState.Inactive) return;
        (_reward.Active, _arrow.Active) = (true, _hasNext);
        UpdateVisuals();
    }

    /// <summary>
    /// A claimed or inactive place stays as it is.
    /// </summary>
    public void MoveOn()
    {
        _state = _state switch { ReviveRewardState.Next => ReviveRewardState.Current, ReviveRewardState.Current => ReviveRewardState.Claimed, _ => _state };
        UpdateVisuals();
    }

    [Authored]
    public void ShowTooltip()
    {
        if (!_tooltipContainer.IsAlive()) return;
        var data = GenericDoubleTooltip.CreateData(Words("tooltip_header"), Words("tooltip_body"), TooltipArrowAnchor.BottomCenter);
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDouble, Transform, _tooltipContainer, data);
    }

    /// <summary>
    /// For the ID "magnet" and the field "tooltip_body" the key is "products.magnet.tooltip_body".
    /// </summary>
    private TooltipLocalesRaw Words(string field) => new($"products.{_id}.{field}");

    private void UpdateVisuals()
    {
        _spinGlow.Active = _state == ReviveRewardState.Current;
        _nextOverlay.Active = _state == ReviveRewardState.Next;
        _claimedOverlay.Active = _state == ReviveRewardState.Claimed;
    }
}
