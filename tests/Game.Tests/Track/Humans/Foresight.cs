using MAVRO.Engine.Input;

namespace MAVRO.Game.Tests.Track.Humans;

/// <summary>Tries out gestures in the head, a tenth of a second at a time, and keeps the best few ways.</summary>
/// <param name="coins">The places of coins, the near ones first.</param>
/// <param name="width">How many ways are kept in mind at once.</param>
internal sealed class Foresight(Imagination imagination, List<Vector3> coins, float greed, int width = 20)
{
    public const float Slice = 0.1f;
    private const int StepsPerSlice = 3;
    private const float Effort = 0.4f, RoofWorth = 0.05f;
    private static readonly Key[] _keys = [Key.Unknown, Key.Left, Key.Right, Key.Up, Key.Down];

    private readonly List<Way> _all = [], _next = [];
    private readonly Dictionary<long, int> _kinds = [];
    private int _slice, _last;

    /// <summary>By how many slices all gestures may be late: 0 to 2.</summary>
    public int Tolerance { get; set; }

    /// <summary>How far ahead the last search came.</summary>
    public float Furthest => _all[_last].Idea.At.Z;

    /// <summary>False when no way leads through all slices; the best one leads as far as any.</summary>
    public bool Search(in Idea from, float sinceGesture, int slices, float pause)
    {
        _all.Clear();
        _all.Add(new() { Idea = from, Late = from, SinceGesture = sinceGesture, Parent = -1 });
        _last = 0;
        for (_slice = 0; _slice < slices; _slice++)
        {
            _next.Clear();
            for (int i = _last, end = _all.Count; i < end; i++)
                foreach (var key in _keys) Try(i, key, pause);
            if (_next.Count == 0) return false;
            _next.Sort((a, b) => b.Score.CompareTo(a.Score));
            _last = _all.Count;
            _kinds.Clear();
            foreach (var way in _next)
            {
                if (_all.Count - _last >= width) break;
                if (_kinds.TryAdd(KindOf(way, pause), _all.Count)) _all.Add(way);
            }
        }
        return true;
    }

    /// <summary>The gestures of the best way, with the slice in which each is made.</summary>
    public void Plan(List<(int Slice, Key Key)> plan)
    {
        plan.Clear();
        var slice = -1;
        for (var i = _last; _all[i].Parent >= 0; i = _all[i].Parent) slice++;
        for (var i = _last; _all[i].Parent >= 0; i = _all[i].Parent, slice--)
            if (_all[i].Key != Key.Unknown) plan.Insert(0, (slice, _all[i].Key));
    }

    /// <summary>Where the runner will be when the gestures on their way have been made.</summary>
    public Idea Foresee(Idea idea, List<(float In, Key Key)> gestures, float seconds)
    {
        const float Step = Slice / StepsPerSlice;
        var next = 0;
        for (var time = 0f; time < seconds - Step / 2; time += Step)
        {
            while (next < gestures.Count && time + Step / 2 >= gestures[next].In) imagination.Press(ref idea, gestures[next++].Key);
            imagination.Advance(ref idea, Step);
        }
        while (next < gestures.Count) imagination.Press(ref idea, gestures[next++].Key);
        return idea;
    }

    private void Try(int parent, Key key, float pause)
    {
        var way = _all[parent];
        if (key != Key.Unknown && (way.SinceGesture < pause || !Imagination.MakesSense(way.Idea, key))) return;
        var (before, stumbles, late) = (way.Idea.At, way.Idea.Stumbles, Key.Unknown);
        if (way.LateKey != Key.Unknown)
        {
            way.LateIn--;
            if (way.LateIn == 0) (late, way.LateKey) = (way.LateKey, Key.Unknown);
        }
        if (key != Key.Unknown)
        {
            (way.SinceGesture, way.LateKey, way.LateIn) = (0, key, Tolerance);
            way.Score -= Effort * (1 + 0.04f * _slice); // later costs more, or one would wait until the last moment
        }
        Advance(ref way.Idea, key);
        if (way.Idea.IsDead) return;
        if (Tolerance > 0)
        {
            var lateStumbles = way.Late.Stumbles;
            Advance(ref way.Late, late);
            if (way.Late.IsDead || way.Late.Stumbles > lateStumbles) return;
        }
        way.SinceGesture += Slice;
        way.Score += Coins(before, way.Idea.At) * greed - 60 * (way.Idea.Stumbles - stumbles) + (way.Idea.At.Y > 20 ? RoofWorth : 0);
        (way.Parent, way.Key) = (parent, key);
        _next.Add(way);
    }

    private void Advance(ref Idea idea, Key key)
    {
        if (key != Key.Unknown) imagination.Press(ref idea, key);
        for (var i = 0; i < StepsPerSlice; i++) imagination.Advance(ref idea, Slice / StepsPerSlice);
    }

    private int Coins(Vector3 from, Vector3 to)
    {
        var found = 0;
        foreach (var coin in coins)
        {
            if (coin.Z > to.Z) break;
            if (coin.Z > from.Z && MathF.Abs(coin.X - to.X) < 6 && coin.Y > to.Y - 2 && coin.Y < to.Y + 12) found++;
        }
        return found;
    }

    /// <summary>Ways of one kind are as good as the same: the best of them stands for all.</summary>
    private static long KindOf(in Way way, float pause)
    {
        ref readonly var idea = ref way.Idea;
        long kind = idea.Stumbles;
        kind = kind * 4 + idea.Lane + 1;
        kind = kind * 16 + (int)MathF.Round(idea.At.X / 5) + 8;
        kind = kind * 64 + Math.Clamp((int)MathF.Round(idea.At.Y / 3), 0, 63);
        kind = kind * 16 + (idea.IsOnGround ? 8 : 0) + (idea.IsLow ? 4 : 0) + (idea.IsDiving ? 2 : 0) + (idea.Rise > 0 ? 1 : 0);
        kind = kind * 16 + (int)(MathF.Min(way.SinceGesture, pause) / Slice + 0.5f);
        return kind * 16 + (idea.IsLow || idea.IsDiving ? Math.Min(15, (int)(idea.Roll / Slice)) : 0);
    }

    /// <summary>Late is the same runner with every gesture some slices later: a way lasts only while both live, so nothing hangs on a single moment.</summary>
    private struct Way
    {
        public Idea Idea, Late;
        public float Score, SinceGesture;
        public int Parent, LateIn;
        public Key Key, LateKey;
    }
}
