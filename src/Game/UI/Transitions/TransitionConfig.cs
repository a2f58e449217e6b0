namespace MAVRO.UI.Transitions;

/// <summary>How the screens of a view come and go. Gives a new transition each time: one runs once.</summary>
public abstract class TransitionConfig : DataAsset
{
    public abstract Transition GetShowTransition();
    public abstract Transition GetHideTransition();
}
