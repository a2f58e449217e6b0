using MAVRO.Accounts.Privacy;
using MAVRO.App;

namespace MAVRO.Screens.Settings;

public enum VisibilityType { Default, OnlyOnReduced, OnlyOnFull, OnlyOnReducedAboveLegalAge }

/// <summary>Shows something only to those who have, or haven't, agreed to the use of their data.</summary>
public sealed class DataConsentSensitiveUIElement : Component
{
    [Authored] private SceneObject _visibleRoot;
    [Authored] private VisibilityType _visibility;

    private DataConsentModel? _consent;

    protected override void OnCreated()
    {
        _consent = AppManagers.Profiles.Current?.DataConsent;
        if (_consent != null) Listen(_consent.OnConsentStatusChanged, Apply);
        Apply();
    }

    private void Apply() => _visibleRoot.Active = _consent == null || _visibility switch
    {
        VisibilityType.OnlyOnReduced => !_consent.IsConsentGiven,
        VisibilityType.OnlyOnFull => _consent.IsConsentGiven,
        VisibilityType.OnlyOnReducedAboveLegalAge => !_consent.IsConsentGiven && AppManagers.DataProtection.IsOfLegalAgeForConsent,
        _ => true
    };
}
