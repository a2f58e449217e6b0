namespace MAVRO.UI.Navigation;

/// <summary>What a screen needs to know when it opens. A context holds one of each class.</summary>
public abstract class StateInfo;
