using MAVRO.Content.Assets;

namespace MAVRO.Content.Visuals;

/// <summary>Shows what this season is about finding.</summary>
public sealed class SeasonHuntTokenImageLoader : ImageLoader
{
    public void LoadToken() => Request($"pictures/icons/hunt_token_{SeasonLook.Token}_preview", null);
}
