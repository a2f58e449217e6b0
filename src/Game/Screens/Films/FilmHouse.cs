using MAVRO.Content;
using MAVRO.Engine.UI;
using MAVRO.Platform.Ads;

namespace MAVRO.Screens.Films;

/// <summary>Picks what plays: each film once, in any order, before one of them comes again.</summary>
public sealed class FilmHouse : IFilmHouse
{
    /// <summary>Over all screens, below what the system says.</summary>
    private const int Order = 900_000;

    private readonly List<string> _waiting = [];
    private string? _last;

    public void Prepare() => GameContent.Library.ReadAhead(Next());

    public IFilm Begin(bool isRewarded)
    {
        _last = Next();
        _waiting.Remove(_last);
        var portraits = GameContent.Library.FileIds.Where(id => id.EndsWith("_full.png", StringComparison.Ordinal) && !GameContent.Library.IsLoaded(id));
        var brought = portraits.Append(_last).ToHashSet();
        var hall = Rect.Make("Film", Stage.Current.Root).SceneObject;
        try
        {
            hall.Add<Canvas>().Order = Order;
            var theatre = GameContent.Library.Get<SceneObject>(_last).Copy(hall).Get<PaperTheatre>()!;
            theatre.Open(hall, isRewarded);
            return theatre;
        }
        catch
        {
            hall.Destroy();
            throw;
        }
        finally { GameContent.Library.Forget(brought.Contains); } // the film holds what it shows; portraits of a whole cast are too much to keep afterwards
    }

    private string Next()
    {
        if (_waiting.Count > 0) return _waiting[^1];
        _waiting.AddRange(GameContent.Library.Get<FilmProgramme>("films/programme").Films.Where(film => film != _last));
        Random.Shared.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_waiting));
        return _waiting[^1];
    }
}
