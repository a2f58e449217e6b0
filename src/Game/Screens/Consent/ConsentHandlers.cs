/*
 * Holds the three questions that ConsentFlowHandler.GetConfirmation can wait for. They work alike:
 * a button handler records the answer and sets a flag, while OnGetConfirmation yields until it
 * sees that flag. The wait also ends when the component is gone, so its end alone doesn't prove
 * that the player answered.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Consent;

public sealed class AgeGateHandler : ConsentFlowHandler
{
    [Authored] private AgeSelectionSlider _ageSlider;
    [Authored] private MAVROButton _okButton;
    private bool _ageConfirmed;

    protected override void OnCreated()
    {
        _ageSlider.SceneObject.Active = true;
        _okButton.OnClick.Add(HandleAgeConfirmed);
    }

    protected override async Task OnGetConfirmation()
    {
        while (!_ageConfirmed && this.IsAlive()) await Task.Yield();
        // Cleared so that the same handler can ask again and wait for a new press.
        _ageConfirmed = false;
    }

    private void HandleAgeConfirmed()
    {
        AppManagers.DataProtection.SetUserAge(_ageSlider.Age);
        // Set after the age is stored: whoever awaits the answer may read the consent status right
        // away.
        _ageConfirmed = true;
    }
}

/// <summary>Tells what the game does with the player's data.</summary>
public sealed class DataHandlingHandler : ConsentFlowHandler
{
    [Authored] private MAVROButton _okButton;
    private bool _okClicked;

    protected override void OnCreated() => _okButton.OnClick.Add(OkButtonPressed);

    protected override async Task OnGetConfirmation()
    {
        while (!_okClicked && this.IsAlive()) await Task.Yield();
        // Cleared for the next time, as with the age.
        _okClicked = false;
    }

    private void OkButtonPressed()
    {
        AppManagers.Analytics.LogEvent(new DataHandlingEvent().Configure(DataHandlingEvent.Confirm));
        _okClicked = true;
    }
}

/// <summary>
/// Asks for a yes or no to the use of data. Both buttons, the scripted player and DataConsentSlice
/// go through HandleConsentChosen, so an answer is stored and logged the same way from each.
/// </summary>
public sealed class DataConsentHandler : ConsentFlowHandler
{
    [Authored] private MAVROButton _okButton, _declineButton;
    private bool _choiceMade;

    /// <summary>A no is a no, the first time as well.</summary>
    public void HandleConsentChosen(bool isGiven)
    {
        var answer = isGiven ? ConsentStatus.Given : ConsentStatus.Refused;
        AppManagers.DataProtection.SetConsent(answer);
        AppManagers.Analytics.LogEvent(new DataConsentEvent().Configure(answer));
        _choiceMade = true;
    }

    protected override void OnCreated()
    {
        _okButton.OnClick.Add(AcceptConsent);
        _declineButton.OnClick.Add(DeclineConsent);
    }

    protected override async Task OnGetConfirmation()
    {
        while (!_choiceMade && this.IsAlive()) await Task.Yield();
    }

    private void AcceptConsent() => HandleConsentChosen(true);
    private void DeclineConsent() => HandleConsentChosen(false);
}
