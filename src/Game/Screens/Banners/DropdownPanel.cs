using System.Globalization;
using MAVRO.App;
using MAVRO.Events;
using MAVRO.Missions.Sets;

namespace MAVRO.Screens.Banners;

/// <summary>Shows notices one after the other, over all screens. Who has one dispatches <see cref="EventProvider.Ui_DropdownShown"/> or <see cref="EventProvider.Ui_UserWarning"/>, or queues a banner of its own kind here.</summary>
public sealed class DropdownPanel : Component
{
    [Authored] private Transform _dropdownRoot;

    private readonly Dropdown?[] _dropdownInstances = new Dropdown?[Enum.GetValues<Dropdown.DropdownType>().Length];
    private readonly Queue<(Dropdown.DropdownType Type, Action<Dropdown>? Initialize)> _dropdownQueue = [];
    private Dropdown? _activeDropdown;
    private bool _isInitialized;
    private int _announcedSet = -1;

    /// <summary>Not before there is something to see. What comes until then is lost.</summary>
    public bool AreDropdownsAllowed { get; private set; }

    public void InitializeWidgets(Dropdown[] templates)
    {
        foreach (var template in templates)
        {
            var dropdown = template.Copy(_dropdownRoot.SceneObject);
            dropdown.SceneObject.Active = false;
            dropdown.Configure(() => _activeDropdown = null);
            _dropdownInstances[(int)dropdown.Type] = dropdown;
        }
    }

    /// <summary>None where nobody made one.</summary>
    public Dropdown? GetDropdown(Dropdown.DropdownType type) => _dropdownInstances[(int)type];

    /// <param name="initialize">Fills the banner just before it is shown.</param>
    public void QueueDropdown(Dropdown.DropdownType type, Action<Dropdown>? initialize)
    {
        if (AreDropdownsAllowed && GetDropdown(type) is { ShouldShow: true }) _dropdownQueue.Enqueue((type, initialize));
    }

    public void Show(Dropdown.DropdownType type, Action<Dropdown>? initialize)
    {
        if (GetDropdown(type) is not { ShouldShow: true } dropdown) return;
        initialize?.Invoke(dropdown);
        (dropdown.Sound == Dropdown.SoundType.Special ? EventProvider.Audio_SpecialDropdown : EventProvider.Audio_NormalDropdown).DispatchEvent();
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
        if (_activeDropdown != null || !_dropdownQueue.TryDequeue(out var next)) return;
        Show(next.Type, next.Initialize);
    }

    protected override void OnDestroyed()
    {
        if (!_isInitialized) return;
        EventProvider.Ui_UserWarning.RemoveListener(HandleUserWarning);
        EventProvider.Ui_DropdownShown.RemoveListener(HandleGenericDropdown);
        AppManagers.Missions.OnMissionCompleted -= OnMissionCompleted;
        AppManagers.Missions.OnMissionSetCompleted -= OnMissionSetCompleted;
        AppManagers.Localization.OnLocalizationFailed -= OnLocalizationFailed;
    }

    private void OnAllowed(bool allowed)
    {
        AreDropdownsAllowed = allowed;
        if (_isInitialized) return;
        _isInitialized = true;
        EventProvider.Ui_UserWarning.AddListener(HandleUserWarning);
        EventProvider.Ui_DropdownShown.AddListener(HandleGenericDropdown);
        AppManagers.Missions.OnMissionCompleted += OnMissionCompleted;
        AppManagers.Missions.OnMissionSetCompleted += OnMissionSetCompleted;
        AppManagers.Localization.OnLocalizationFailed += OnLocalizationFailed;
    }

    private void OnMissionCompleted(MissionEntry mission) => QueueDropdown(Dropdown.DropdownType.MissionCompleteDropdown, dropdown => ((MissionCompleteDropdown)dropdown).Initialize(mission));

    /// <summary>Told again and again as long as nobody claims it.</summary>
    private void OnMissionSetCompleted(MissionSetData set)
    {
        if (_announcedSet == AppManagers.Missions.CurrentMissionSetIndex) return;
        _announcedSet = AppManagers.Missions.CurrentMissionSetIndex;
        QueueDropdown(Dropdown.DropdownType.MissionSetCompleteDropdown, dropdown => ((MissionSetCompleteDropdown)dropdown).Initialize(set.Reward));
    }

    /// <summary>The player goes on with English.</summary>
    private void OnLocalizationFailed(CultureInfo culture) =>
        HandleUserWarning(new(AppManagers.Localization.GetString("ui.errors.errorHeaderOops"), AppManagers.Localization.GetString("ui.myData.dataError")));
}
