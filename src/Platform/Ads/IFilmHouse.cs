using MAVRO.Platform.Overlay;

namespace MAVRO.Platform.Ads;

/// <summary>Films of the game's own, for where no service sends any.</summary>
public interface IFilmHouse
{
    /// <summary>One will be wanted soon.</summary>
    void Prepare();

    /// <summary>Begins a film on the whole screen.</summary>
    /// <param name="isRewarded">The player asked for it, and gets something.</param>
    IFilm Begin(bool isRewarded);
}

/// <summary>A film that has the screen and all keys until it leaves.</summary>
public interface IFilm : IOverlay
{
    /// <summary>It has run to its end.</summary>
    bool IsSeen { get; }
}
