namespace MAVRO.UI.Navigation;

/// <summary>The parts of the top bar.</summary>
[Flags]
public enum TopBarElementsVisibility { ShowSettings = 1, ShowCurrencies = 2, ShowEventCoins = 4, ShowMultiplier = 8 }
