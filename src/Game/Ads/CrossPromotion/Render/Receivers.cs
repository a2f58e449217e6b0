namespace MAVRO.Ads.CrossPromotion.Render;

/// <summary>Shows a text of an offer.</summary>
public abstract class StringReceiver : Component
{
    public abstract void InitWith(CrossPromoPresenter presenter, string text);
}

/// <summary>Shows what an offer brings.</summary>
public abstract class RewardsReceiver : Component
{
    public abstract void InitWith(CrossPromoPresenter presenter, List<Reward> rewards);
}
