/*
 * Shows or hides one object by the player's consent and, for one of the settings, by age. The
 * state is worked out at creation and again whenever the consent status changes.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App;

namespace MAVRO.Screens.Settings;

public enum VisibilityType { Default, OnlyOnReduced, OnlyOnFull, OnlyOnReducedAboveLegalAge }

/// <summary>Shows something only to those who have, or haven't, agreed to the use of their data.</summary>
public sealed class DataConsentSensitiveUIElement : Component
{
    [Authored] private SceneObject _visibleRoot;
    [Authored] private VisibilityType _visibility;

    private static DataConsentModel? Consent => AppManagers.Profiles.Current?.DataConsent;

    protected override void OnCreated()
    {
        if (Consent is { } consent) Listen(consent.OnConsentStatusChanged, Apply);
        Apply();
    }

    /// <summary>
    /// Without a consent model the object is shown, whatever the setting. With consent refused,
    /// OnlyOnReduced shows it at any age, while OnlyOnReducedAboveLegalAge also asks for the legal
    /// age.
    /// </summary>
    private void Apply() => _visibleRoot.Active = Consent is not { } consent || _visibility switch
    {
        VisibilityType.OnlyOnReduced => !consent.IsConsentGiven,
        VisibilityType.OnlyOnFull => consent.IsConsentGiven,
        VisibilityType.OnlyOnReducedAboveLegalAge => !consent.IsConsentGiven && AppManagers.DataProtection.IsOfLegalAgeForConsent,
        _ => true
    };
}
