using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Components;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Events;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.UI.Slices;

/// <summary>
/// The root of a screen. Each time its view is shown a new one is made, and it is destroyed when it has gone: what must outlive it belongs into the state infos of its context.
/// In order: Initialize, PrepareShow, the transition, ViewFullyShown, Show; UpdateSlice every frame; UpdateContext when the player comes back to it; PrepareHide, the transition, Hide, Cleanup.
/// </summary>
public abstract class Slice : CacheBehavior
{
    public Action? OnInitialize, OnPrepareShow, OnShow, OnUpdateContext, OnViewFullyShown, OnUpdateSlice, OnPrepareHide, OnHide, OnCleanup;

    [Authored] private string _sliceName = "";
    [Authored] private List<Camera> _cameraList = [];
    [Authored] private AnimationTargets? _animationTargets;

    private readonly Listening _whileShown = new();
    private Routine? _delayedTooltips;
    private bool _shownOnce;

    public string SliceName => _sliceName;
    public int CameraCount => _cameraList.Count;
    public bool HasBeenPrepared { get; private set; }
    public int Identifier { get; private set; }
    public NavigationContext? NavigationContext { get; private set; }
    public int Index { get; set; }

    /// <summary>No popup lies on it, and none is on its way.</summary>
    public bool IsOnTop =>
        UIManager.Instance?.NavigationManager is not { } navigation ||
        (navigation.IsReadyForNavigation && navigation.CurrentViewContext == NavigationContext);

    /// <summary>For a popup whose words hold only so long, such as those of a sale: then it closes by itself, as soon as nothing lies on it.</summary>
    protected DateTime? HoldsUntil { get; set; }

    /// <summary>Enter and Space mean the screen itself, unless a button was chosen by the arrows.</summary>
    public virtual bool TakesMainKey => false;

    public override string ToString() => string.Format(CultureInfo.InvariantCulture, "[Slice (ID:{0}, Name:{1})]", Identifier, SliceName);

    public virtual void Initialize() => OnInitialize?.Invoke();

    public virtual void PrepareShow()
    {
        HasBeenPrepared = true;
        OnPrepareShow?.Invoke();
    }

    public virtual void Show() => OnShow?.Invoke();

    public virtual void UpdateContext() => OnUpdateContext?.Invoke();

    public virtual void ViewFullyShown()
    {
        if (!_shownOnce)
        {
            _shownOnce = true;
            _delayedTooltips = Run(ShowTooltips());
        }
        OnViewFullyShown?.Invoke();
    }

    public virtual void UpdateSlice()
    {
        OnUpdateSlice?.Invoke();
        if (HoldsUntil is not { } end || AppCore.Time.ClientTime < end || !IsOnTop) return;
        HoldsUntil = null;
        UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
    }

    public virtual void PrepareHide()
    {
        _whileShown.End();
        OnPrepareHide?.Invoke();
    }

    public virtual void Hide()
    {
        AppManagers.Tooltips.HideTooltips(SliceName);
        OnHide?.Invoke();
    }

    public virtual void Cleanup() => OnCleanup?.Invoke();

    /// <summary>From <see cref="PrepareShow"/> until the screen is about to go: what comes while it moves out is for the next one.</summary>
    protected void ListenWhileShown<TListener>(IListenable<TListener> source, TListener listener) where TListener : Delegate =>
        _whileShown.To(source, listener);

    /// <summary>The back key, unless a popup lies on this screen: then it means that one.</summary>
    protected void ListenForBack(Action onBack) => ListenWhileShown(EventProvider.Game_StateEscapeInput, () =>
    {
        if (IsOnTop) onBack();
    });

    /// <summary>A slice must not show before the manager has given it a depth.</summary>
    protected override void OnCreated() => ToggleCameras(false);

    public void SetIdentifier(int identifier) => Identifier = identifier;

    public void SetNavigationContext(NavigationContext? context)
    {
        if (context != null) NavigationContext = context;
        else AppLegacyLoggers.Instance.UI.WarningFormat("Slice {0} got a null NavigationContext parsed in.", SliceName);
    }

    public void SetRenderingDepth(int firstCameraDepth)
    {
        for (var i = 0; i < _cameraList.Count; i++) _cameraList[i].Depth = firstCameraDepth + i;
    }

    public int GetRenderingDepth() => _cameraList[0].Depth;

    public Camera? GetOrthoCamera() => _cameraList.Find(static camera => camera.Orthographic);

    public void ToggleCameras(bool active)
    {
        foreach (var camera in _cameraList) camera.SceneObject.Active = active;
    }

    public void EnableCameras() => ToggleCameras(true);

    public AnimationTargets? GetAnimationTargets() => _animationTargets;

    private IEnumerator<Wait> ShowTooltips()
    {
        yield return Wait.EndOfFrame;
        AppManagers.Tooltips.TryShowTooltips(SliceName);
    }
}
