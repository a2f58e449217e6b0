/*
 * Runs the privacy questions in a fixed order: age, data handling, consent.
 * ConsentFlowSceneContext starts it through TryToShowConsent, and the returned task ends when no
 * question is left. Each handler's object is switched on here and switches itself off after its
 * answer.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App.Scenes;

namespace MAVRO.Screens.Consent;

/// <summary>Asks one question after the other. Each answer decides what comes next.</summary>
public sealed class ConsentFlowScreen : Component
{
    [Authored] private AgeGateHandler _ageHandler;
    [Authored] private DataHandlingHandler _dataHandler;
    [Authored] private DataConsentHandler _consentHandler;

    public async Task StartGate()
    {
        await Task.Yield();
        // Each status is read after the previous answer has been awaited, so what the player just
        // said can still add or drop a later question.
        if (AppDataConsentStatus.AgeGateRequired) await Ask(_ageHandler);
        if (AppDataConsentStatus.DataHandlingRequired) await Ask(_dataHandler);
        if (AppDataConsentStatus.DataConsentRequired) await Ask(_consentHandler);
    }

    private static Task Ask(ConsentFlowHandler handler)
    {
        handler.SceneObject.Active = true;
        return handler.GetConfirmation();
    }
}

public sealed class ConsentFlowSceneInfo : DefaultSceneInfo;

public sealed class ConsentFlowSceneContext : SceneContext
{
    [Authored] private ConsentFlowScreen _consentScreen;

    public override Type SceneClassType => typeof(ConsentFlowSceneContext);

    public Task TryToShowConsent() => _consentScreen.StartGate();

    protected override App.Bootstrap.BootstrapSequence CreateBootstrapSequence() => App.Bootstrap.BootstrapBuilder.BuildSequential(AddSceneActivation);
}
