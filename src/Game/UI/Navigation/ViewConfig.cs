using MAVRO.UI.Slices;
using MAVRO.UI.Transitions;

namespace MAVRO.UI.Navigation;

/// <summary>How much of the window a view covers.</summary>
public enum ViewOcclusion { None, Popup, FullScreen }

/// <summary>What the back key does while a view is the current one.</summary>
public enum BackHandling { None, FirePauseEvent, QuitApplication, FireAndroidBackEvent, NavigationGoBack }

/// <summary>All there is to say about a view: which screen shows it, how that comes and goes, and what it covers. Its file has the name of its id.</summary>
public sealed class ViewConfig : DataAsset
{
    [Authored] private ViewOcclusion _occlusion;
    [Authored] private bool _hidePrevious = true, _blockInteractionDuringTransition = true;
    [Authored] private TransitionConfig? _showTransitionConfig, _hideTransitionConfig;
    [Authored] private AudioClipInfo? _showTransitionAudioClipInfo;
    [Authored] private DefaultNavigationContextBase[] _defaultContexts = [];
    [Authored] private bool _interstitialDependent;
    [Authored] private BackHandling _backHandling = BackHandling.NavigationGoBack;
    [Authored] private bool _topBarVisible;
    [Authored] private TopBarElementsVisibility _topBarElements;
    [Authored] private Slice? _slice;

    /// <summary>A popup dims what lies behind it; behind a full screen the world needs no drawing.</summary>
    public ViewOcclusion Occlusion { get => _occlusion; set => _occlusion = value; }

    /// <summary>Once it is shown, all screens that were there before go.</summary>
    public bool HidePrevious => _hidePrevious;
    public bool BlockInteractionDuringTransition => _blockInteractionDuringTransition;

    /// <summary>Without one the screen stands there at once.</summary>
    public TransitionConfig? ShowTransitionConfig => _showTransitionConfig;
    public AudioClipInfo? ShowTransitionAudioClipInfo => _showTransitionAudioClipInfo;
    public TransitionConfig? HideTransitionConfig => _hideTransitionConfig;
    public DefaultNavigationContextBase[] DefaultContexts => _defaultContexts;

    /// <summary>Counts when adverts between screens are planned.</summary>
    public bool InterstitialDependent => _interstitialDependent;
    public BackHandling BackHandling => _backHandling;
    public bool TopBarVisible => _topBarVisible;
    public TopBarElementsVisibility TopBarElements => _topBarElements;

    /// <summary>The template of its screen.</summary>
    public Slice? Slice => _slice;
    public string SliceName => _slice.OrNull()?.SliceName ?? "";
}
