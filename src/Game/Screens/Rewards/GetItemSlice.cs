using MAVRO.Base.Clocks;
using MAVRO.Presentation.Menus;

namespace MAVRO.Screens.Rewards;

/// <summary>Somebody or something new that is kept for good, on a screen of its own. A tap counts once it has been seen.</summary>
public abstract class GetItemSlice : BaseRewardSlice
{
    [Authored] protected MenuCharacter _characterModel;

    /// <summary>Real seconds until a tap leads on.</summary>
    [Authored] private float _tapToContinueTime = 0.8f;
    protected float _timer;
    private bool _isClosed;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _timer = 0;
        ListenForBack(OnTapToContinue);
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        _timer += VantorTime.unscaledDeltaTime;
    }

    [Authored]
    public void OnTapToContinue()
    {
        if (_isClosed || _timer <= _tapToContinueTime) return;
        _isClosed = true;
        CloseView();
    }

    protected override void OnMainKey(bool isDown)
    {
        if (isDown) OnTapToContinue();
    }
}
