/*
 * Reports two choices of the player: the music and the city to travel to. Both events are cleared
 * and refilled by Configure, and their validators allow null where having no value is a valid
 * answer.
 */
using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

public sealed class SelectedMusicChangedDataEvent() : AnalyticsDataEvent("music_selection_updated")
{
    private const string SelectedSong = "selected_song_id";

    /// <param name="song">None: the music of the city.</param>
    public SelectedMusicChangedDataEvent Configure(string? song)
    {
        Clear();
        // A null song is still added as a parameter, so the name is present with an empty value.
        // This matches the validator, which demands the name but accepts null.
        AddParameter(SelectedSong, song);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator().Add<string>(SelectedSong, isMandatory: true, mayBeNull: true);
}

public sealed class CityTravelDataEvent() : AnalyticsDataEvent("city_travel")
{
    private const string City = "city", PreviousCity = "previous_city", LoadingTime = "loading_time_elapsed", LoadState = "load_state";

    /// <param name="loadingTime">In milliseconds.</param>
    public CityTravelDataEvent Configure(long loadingTime, string? city, string? previousCity, bool isSuccess)
    {
        Clear();
        AddParameter(City, city);
        // Added even when null, since the validator expects the name to be there.
        AddParameter(PreviousCity, previousCity);
        AddParameter(LoadingTime, loadingTime);
        // Success is sent as 1 and failure as 0.
        AddParameter(LoadState, isSuccess);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(City)
        .Add<string>(PreviousCity, isMandatory: true, mayBeNull: true)
        .AddMandatoryNonNull<long>(LoadingTime, new PropertyValidatorGreaterThan(0))
        .Add<int>(LoadState, isMandatory: true, mayBeNull: true, new PropertyValidatorAsIntBool());
}
