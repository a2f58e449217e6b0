using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Purchase;

/// <summary>A popup that offers what is missing. It answers once.</summary>
public abstract class NotEnoughCurrencySlice : Slice
{
    private NotEnoughCurrencySystem? _notEnoughCurrencySystem;
    private bool _hasAnswered;

    /// <summary>Each is answered once.</summary>
    protected NotEnoughCurrencyStateInfo StateInfo
    {
        get;
        set => (field, _hasAnswered) = (value, false);
    } = null!;

    /// <summary>What the popup is about if nobody said it.</summary>
    protected abstract CurrencyType UsualType { get; }

    /// <summary>The answer when the player closes the popup.</summary>
    protected abstract bool HasWhatWasMissing { get; }

    public override void PrepareShow()
    {
        base.PrepareShow();
        _notEnoughCurrencySystem = SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>();
        ListenForBack(Close);
        if (NavigationContext != null && NavigationContext.TryGet<NotEnoughCurrencyStateInfo>(out var info)) StateInfo = info;
        else
        {
            AppLegacyLoggers.Instance.UI.Warning("Not Enough Currency View did not recieve a valid stateInfo");
            StateInfo = new() { CurrencyType = UsualType, AmountNeeded = 1, DismissWhenClosing = true, ShouldShowRewardScreen = true };
        }
    }

    [Authored] public void Close() => Answer(HasWhatWasMissing);

    protected void Answer(bool hasEnough)
    {
        if (_hasAnswered) return;
        _hasAnswered = true;
        if (StateInfo.DismissWhenClosing) _notEnoughCurrencySystem?.Dismiss(unpause: true);
        StateInfo.Callback?.Invoke(hasEnough);
    }

    /// <summary>The answer after reward screens, when this slice has given way to another.</summary>
    protected Action GetLateAnswer()
    {
        var (info, system, popup) = (StateInfo, _notEnoughCurrencySystem, NavigationContext);
        return () =>
        {
            if (!PopupCloser.IsCurrent(popup)) return;
            if (info.DismissWhenClosing) system?.Dismiss(unpause: true);
            info.Callback?.Invoke(true);
        };
    }

    /// <summary>Makes room for what comes next. Who asked hears nothing.</summary>
    protected void Leave()
    {
        _hasAnswered = true;
        _notEnoughCurrencySystem?.Dismiss(unpause: true);
    }
}
