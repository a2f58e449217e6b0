namespace MAVRO.Screens.Consent;

/// <summary>One question. Its object shows while the player thinks.</summary>
public abstract class ConsentFlowHandler : Component
{
    public async Task GetConfirmation()
    {
        await OnGetConfirmation();
        if (this.IsAlive()) SceneObject.Active = false;
    }

    /// <summary>Ends when the player has answered, or the question is gone.</summary>
    protected abstract Task OnGetConfirmation();
}
