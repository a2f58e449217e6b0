using MAVRO.App;
using MAVRO.Base.Work;
using MAVRO.Engine.Text;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Consent;

/// <summary>One of the questions to new players by itself: it can be asked again from anywhere.</summary>
public abstract class QuestionSlice : Slice
{
    [Authored] private ConsentFlowHandler _handler;
    [Authored] private Label? _regionText;

    /// <summary>Called once the player has answered.</summary>
    protected abstract Action? OnAnswered { get; }

    public override void PrepareShow()
    {
        base.PrepareShow();
        _handler.SceneObject.Active = true;
        if (_regionText.IsAlive()) _regionText.Text = AppManagers.Profiles.Current.DataConsent.Region ?? "";
        Ask().LetGo();
    }

    private async Task Ask()
    {
        await _handler.GetConfirmation();
        if (this.IsAlive()) Close(); // or it was closed without an answer
    }

    protected void Close()
    {
        UIManager.Instance!.NavigationManager.GoBack();
        OnAnswered?.Invoke();
    }
}

public sealed class AgeGateStateInfo : StateInfo
{
    public Action? OnAgeProvided { get; init; }
}

public sealed class AgeGateSlice : QuestionSlice
{
    protected override Action? OnAnswered => NavigationContext?.TryGet<AgeGateStateInfo>(out var info) == true ? info.OnAgeProvided : null;

    /// <summary>As if the player had chosen this age.</summary>
    public void SkipChecks(int age)
    {
        AppManagers.DataProtection.SetUserAge(age);
        Close();
    }
}

public sealed class DataHandlingStateInfo : StateInfo
{
    public Action? OnInformationSeen { get; init; }
}

public sealed class DataHandlingSlice : QuestionSlice
{
    protected override Action? OnAnswered => NavigationContext?.TryGet<DataHandlingStateInfo>(out var info) == true ? info.OnInformationSeen : null;
}

public sealed class DataConsentStateInfo : StateInfo
{
    public Action? OnConsentProvided { get; init; }
}

/// <summary>Asks once more, from the settings, what may be done with the player's data.</summary>
public sealed class DataConsentSlice : QuestionSlice
{
    [Authored] private DataConsentHandler _choice;

    protected override Action? OnAnswered => NavigationContext?.TryGet<DataConsentStateInfo>(out var info) == true ? info.OnConsentProvided : null;

    /// <summary>As if the player had pressed that button.</summary>
    public void OverrideSetChoice(bool isGiven) => _choice.HandleConsentChosen(isGiven);
}
