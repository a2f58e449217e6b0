namespace MAVRO.Economy.Promotions;

/// <summary>The places where a promotion shows itself.</summary>
public enum DisplayInfoType { None, HomeButton, ShopWidget, Popup, EndRunBanner, MeMenu }
