using MAVRO.App;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Season;

/// <summary>Wears the colours of the season that is on, or else of the last one.</summary>
public sealed class SeasonColors : Component
{
    [Authored] private ColorReceiver[] _parts = [];

    /// <summary>Of the season before, though another may have begun.</summary>
    [Authored] private bool _ofEndedSeason;

    /// <summary>Made once: rungs come into sight in each frame that scrolls.</summary>
    private readonly Action _paint;

    public SeasonColors() => _paint = Paint;

    protected override void OnEnabled()
    {
        Listen(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, _paint); // the next may begin while one looks
        Paint();
    }

    private void Paint()
    {
        var season = _ofEndedSeason ? SeasonHuntManager.GetEndedSeason() : AppManagers.SeasonHunt.CurrentSeasonHunt?.Data;
        foreach (var part in _parts) part.ApplyColor(season?.UIColors);
    }
}
