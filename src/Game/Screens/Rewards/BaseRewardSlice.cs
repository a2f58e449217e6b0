using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Screens.Backgrounds;
using MAVRO.Screens.Season;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Rewards;

/// <summary>A screen that shows what was won. It may get the next reward while it is open.</summary>
public abstract class BaseRewardSlice : Slice
{
    [Authored] private ModularBackgroundWidget? _modularBackgroundWidget;
    protected RewardSliceStateInfo? _stateInfo;

    public abstract void SetData(RewardSliceStateInfo info);

    /// <summary>Leads on, and tells who waits.</summary>
    public virtual void CloseView()
    {
        var navigation = UIManager.Instance!.NavigationManager;
        if (_stateInfo!.NextView.value is { Length: > 0 } next) navigation.QueueNavigation(next, null);
        else if (_stateInfo.CloseAutomatically) navigation.QueueGoBackNavigation();
        _stateInfo.CloseCallback.Raise();
    }

    public override bool TakesMainKey => true;

    /// <summary>It comes from the season's ladder, and says so.</summary>
    protected bool IsSeasonHuntReward => NavigationContext?.TryGet<SeasonHuntRewardStateInfo>(out _) == true;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _modularBackgroundWidget.OrNull()?.Initialize(NavigationContext);
        EventProvider.Audio_StopAll.DispatchEvent();
        TakeStateInfo();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        TakeStateInfo();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        var events = Stage.Current.Part<InputEvents>();
        for (var i = 0; i < events.Keys.Count; i++)
        {
            if (events.Keys[i] is not { Key: Key.Space or Key.Enter, IsRepeat: false } key) continue;
            if (UIManager.Instance is { Keys.Chosen: not { ActiveInHierarchy: true } } ui && ui.NavigationManager.CurrentViewContext == NavigationContext) OnMainKey(key.IsDown);
        }
    }

    /// <summary>Space, or what a gamepad has for it: does what a finger does anywhere on the screen.</summary>
    protected abstract void OnMainKey(bool isDown);

    private void TakeStateInfo()
    {
        if (NavigationContext?.TryGet<RewardSliceStateInfo>(out var info) != true || info == _stateInfo) return;
        _stateInfo = info;
        SetData(info!);
    }
}
