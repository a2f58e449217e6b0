namespace MAVRO.Base.Ads.Providers;

/// <summary>Does something for one network of adverts right before the provider starts.</summary>
public interface IAdapterOnPreInit
{
    void OnPreInit(AdUserData user);
}

/// <summary>Does something for one network of adverts right after the provider has started.</summary>
public interface IAdapterOnPostInit
{
    void OnPostInit(AdUserData user);
}
