using MAVRO.Events;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Banners;

/// <summary>
/// Shows notices one after the other, over all screens. Each banner listens for its own: <see cref="Dropdown.ListenForNotices"/>.
/// For plain words dispatch <see cref="EventProvider.Ui_DropdownShown"/> or <see cref="EventProvider.Ui_UserWarning"/>.
/// </summary>
public sealed class DropdownPanel : Component
{
    [Authored] private Transform _dropdownRoot;

    /// <summary>Views that are a moment of their own: a banner leaves them alone, and the others wait until they have gone.</summary>
    [Authored] private List<ViewConfigId> _quietViews = [];

    private readonly Dropdown?[] _dropdownInstances = new Dropdown?[Enum.GetValues<Dropdown.DropdownType>().Length];
    private readonly Queue<QueuedDropdown> _dropdownQueue = [];
    private Dropdown? _activeDropdown;
    private string? _activeWords;
    private bool _isInitialized;

    /// <summary>Not before there is something to see. What comes until then is lost.</summary>
    public bool AreDropdownsAllowed { get; private set; }

    public void InitializeWidgets(Dropdown[] templates)
    {
        foreach (var template in templates)
        {
            var dropdown = template.Copy(_dropdownRoot.SceneObject);
            dropdown.SceneObject.Active = false;
            dropdown.Configure(HandleDropdownHidden);
            _dropdownInstances[(int)dropdown.DropDownType] = dropdown;
            if (_isInitialized) dropdown.ListenForNotices(this);
        }
    }

    private bool IsQuiet => UIManager.Instance?.NavigationManager is { HasCurrentView: true } navigation && _quietViews.Contains(new(navigation.CurrentViewId));

    /// <summary>None where nobody made one.</summary>
    public Dropdown? GetDropdown(Dropdown.DropdownType type) => _dropdownInstances[(int)type];

    /// <param name="initialize">Fills the banner just before it is shown.</param>
    /// <param name="words">What it will say, where the same may be reached twice at once: it isn't repeated while it can be read, or soon will be.</param>
    public void QueueDropdown(Dropdown.DropdownType type, Action<Dropdown>? initialize, string? words = null)
    {
        if (AreDropdownsAllowed && GetDropdown(type) is { ShouldShow: true } && !IsSaying(words)) _dropdownQueue.Enqueue(new(type, initialize, words));
    }

    public void Show(Dropdown.DropdownType type, Action<Dropdown>? initialize)
    {
        if (GetDropdown(type) is not { ShouldShow: true } dropdown) return;
        initialize?.Invoke(dropdown);
        (dropdown.Sound == Dropdown.SoundType.Special ? EventProvider.Audio_SpecialDropdown : EventProvider.Audio_NormalDropdown).DispatchEvent();
        if (dropdown.OwnSound is { } own) UISound.Play(own);
        _activeDropdown = dropdown;
        dropdown.Show();
    }

    public void HandleGenericDropdown(string text) => QueueDropdown(Dropdown.DropdownType.GenericDropdown, dropdown => ((GenericDropdown)dropdown).Initialize(text));

    /// <summary>The one that is being shown isn't repeated.</summary>
    public void HandleUserWarning(UserWarning warning)
    {
        if (_activeDropdown is UserWarningDropdown active && active.Equals(warning)) return;
        QueueDropdown(Dropdown.DropdownType.UserWarningDropdown, dropdown => ((UserWarningDropdown)dropdown).Initialize(warning));
    }

    protected override void OnEnabled() => Listen(EventProvider.Ui_DropdownAllowed, OnAllowed);

    protected override void OnUpdate()
    {
        if (IsQuiet) _activeDropdown?.Leave();
        else if (_activeDropdown == null && !ThinkingOverlay.IsShowing && _dropdownQueue.TryDequeue(out var next))
        {
            Show(next.Type, next.InitializeDropdown);
            if (_activeDropdown != null) _activeWords = next.Words;
        }
    }

    private bool IsSaying(string? words) => words != null && (_activeWords == words || _dropdownQueue.Any(waiting => waiting.Words == words));

    private void HandleDropdownHidden() => (_activeDropdown, _activeWords) = (null, null);

    private void OnAllowed(bool allowed)
    {
        AreDropdownsAllowed = allowed;
        if (_isInitialized) return;
        _isInitialized = true;
        foreach (var dropdown in _dropdownInstances) dropdown?.ListenForNotices(this);
    }

    private readonly record struct QueuedDropdown(Dropdown.DropdownType Type, Action<Dropdown>? InitializeDropdown, string? Words);
}
