namespace MAVRO.Base.Ads;

/// <summary>Where adverts may come that nobody asked for. The name is also that of the placement.</summary>
public enum InterstitialLocation { ReturnFromRun, ReturnToMain, BeforeEndRun, BeforeReRun }
