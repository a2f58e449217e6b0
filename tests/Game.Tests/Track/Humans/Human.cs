/*
 * Plays a whole run by itself, a sixtieth of a second at a time, and counts how it went. In each
 * frame of Play, Steer presses the gestures whose moment has come and now and then looks and plans
 * anew, the street makes its step, and Feel reads from the log and the collisions what that step
 * did. A plan goes from Sight through Imagination and Foresight into _fingers, where each gesture
 * waits with the seconds left to it. Feel keeps the times of rolling and unsteadiness from which
 * the next plan starts, so it has to follow the step.
 */
using MAVRO.Engine.Input;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Chunks;
using MAVRO.Track.Pickups;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track.Humans;

/// <summary>
/// Plays with the keys and by sight: what is hidden or too far off doesn't exist for it, what it decides reaches the runner a quarter of a second later,
/// and it is early, late, absent-minded, or swipes the wrong way now and then.
/// </summary>
public sealed class Human
{
    private const float Reaction = 0.25f, Rethink = 0.2f, Glance = 0.1f, Frame = 1 / 60f, StumbleSeconds = 5;

    private readonly CityStreet _street;
    private readonly Skill _skill;
    private readonly Random _random;
    private readonly Sight _sight;
    private readonly Imagination _imagination;
    private readonly Foresight _foresight;
    private readonly List<(float In, Key Key)> _fingers = [];
    private readonly List<(int Slice, Key Key)> _plan = [];
    private readonly List<Vector3> _coins = [];
    private readonly List<Collider> _found = [];
    /// <summary>
    /// _sinceGesture starts above the longest Pause of the skills, 0.5, so the first gesture need
    /// not wait. _away and _unsteady run down and count while above 0; _rolling runs up.
    /// </summary>
    private float _thinkIn, _lookIn, _sinceGesture = 1, _away, _rolling, _unsteady;
    private int _told;

    public Human(CityStreet street, Skill skill, int seed)
    {
        (_street, _skill, _random) = (street, skill, new(seed + 7777));
        _sight = new(street.Ground.Stage, street.Ground.Motor);
        // Known and _coins are shared as lists and refilled in place: a new list put in their
        // stead would leave the planner with the old one.
        _imagination = new(street.Ground.Motor, _sight.Known);
        _foresight = new(_imagination, _coins, skill.Greed);
    }

    public float Seconds { get; private set; }
    public float Way => _street.Ground.At.Z - _street.RouteStart;
    public int Coins { get; private set; }
    public int Gestures => Presses.Count;

    /// <summary>The second of each gesture.</summary>
    public List<float> Presses { get; } = [];
    public int Stumbles { get; private set; }
    public int Jumps { get; private set; }
    public int Rolls { get; private set; }
    public bool IsDead { get; private set; }

    /// <summary>What it ran into last, and the chunk where that stood.</summary>
    public string Killer { get; private set; } = "";

    /// <summary>How long it had been in sight.</summary>
    public float Warning { get; private set; }

    /// <summary>Plays until it is caught, or for so many seconds.</summary>
    public void Play(float longest)
    {
        EventProvider.Pickups_Coin.AddListener(CountCoin);
        for (; Seconds < longest && !IsDead; Seconds += Frame)
        {
            if (_skill != Skill.Absent) Steer();
            _street.Ground.Step();
            Feel();
            if (_street.Lay(_street.Ground.At.Z) is > 0 and var back) _street.Follow(back);
        }
        EventProvider.Pickups_Coin.RemoveListener(CountCoin);
    }

    public override string ToString() => FormattableString.Invariant(
        $"{_skill}\t{Seconds:0.0}\t{Way:0}\t{Coins}\t{Jumps}\t{Rolls}\t{Gestures / Seconds:0.0}\t{Stumbles}\t{(IsDead ? Killer : "running")}\t{Warning:0.0}");

    private void CountCoin() => Coins++;

    private void Steer()
    {
        _sinceGesture += Frame;
        // Jitter can put a later gesture before an earlier one, so the whole list is counted down,
        // not just its head.
        for (var i = 0; i < _fingers.Count; i++)
        {
            _fingers[i] = (_fingers[i].In - Frame, _fingers[i].Key);
            if (_fingers[i].In > 0) continue;
            Press(_fingers[i].Key);
            _fingers.RemoveAt(i--);
        }
        if (_sinceGesture == 0) return; // the runner answers in this frame: only then is there something to see
        // The chance for one frame: 9 lapses a minute make 9 / 60 / 60 = 0.0025. Gestures already
        // in the fingers are still made during a lapse.
        if (_random.NextSingle() < _skill.Lapses / 60 * Frame) _away = 0.3f + 0.5f * _random.NextSingle();
        _away -= Frame;
        _thinkIn -= Frame;
        if ((_lookIn -= Frame) > 0) return;
        _lookIn += Glance;
        // Looking goes on during a lapse and uses up the news, but _thinkIn, at most 0.2, runs out
        // before the shortest lapse of 0.3 does, so the first glance afterwards leads to a plan.
        if (!_sight.Look(_skill.Sight, Seconds) && _thinkIn > 0 || _away > 0) return;
        _thinkIn = Rethink;
        if (_street.Ground.Motor.CurrentState is FlyingState or CustomJumpingState) _fingers.Clear(); // up there nothing is in the way
        else Think();
    }

    private void Press(Key key)
    {
        // Half of the slips do nothing, the others draw any key from Left to Down, perhaps even
        // the right one. Each still counts as a gesture and starts the pause again.
        if (_random.NextSingle() < _skill.Slips) key = _random.Next(2) == 0 ? Key.Unknown : (Key)_random.Next((int)Key.Left, (int)Key.Down + 1);
        _street.Ground.Press(key);
        _sinceGesture = 0;
        Presses.Add(Seconds);
    }

    private void Think()
    {
        _fingers.RemoveAll(gesture => gesture.In > Reaction + 0.01f); // what comes sooner can't be taken back
        LookForCoins();
        var start = _foresight.Foresee(_imagination.Watch(_rolling, _unsteady), _fingers, Reaction);
        if (start.IsDead) return;
        // The pause is measured at the moment the new plan begins: a kept gesture due in 0.1 s
        // will then be 0.15 s old.
        var since = _fingers.Count > 0 ? Reaction - _fingers[^1].In : _sinceGesture + Reaction;
        // First a way that forgives two slices of lateness, then one, then none. At 0 the best way
        // is taken even if it ends early.
        _foresight.Tolerance = 2;
        while (!_foresight.Search(start, since, (int)(_skill.Ahead / Foresight.Slice), _skill.Pause) && _foresight.Tolerance > 0) _foresight.Tolerance--;
        _foresight.Plan(_plan);
        // Aims at the middle of the time allowed: slice 3 with a tolerance of 2 may come 0.55 to
        // 0.75 s from now, and is set to 0.65 before the jitter.
        foreach (var (slice, key) in _plan)
            _fingers.Add((MathF.Max(0.05f, Reaction + (slice + _foresight.Tolerance / 2f) * Foresight.Slice + Error() * _skill.Jitter), key));
    }

    private void LookForCoins()
    {
        var (at, length) = (_street.Ground.At, _street.Ground.Motor.ForwardSpeedTarget * (_skill.Ahead + Reaction));
        _street.Ground.Stage.Part<CollisionWorld>().OverlapBox(new(0, 30, at.Z + length / 2), new(28, 30, length / 2), Layers.Pickup.Mask, _found);
        _coins.Clear();
        foreach (var pickup in _found)
            if (pickup.SceneObject.Get<CoinPickup>() != null) _coins.Add(pickup.SceneObject.Transform.Position);
        // Foresight stops counting at the first coin beyond its reach, so the near ones must come
        // first.
        _coins.Sort((a, b) => a.Z.CompareTo(b.Z));
    }

    /// <summary>What the last frame did to the runner.</summary>
    private void Feel()
    {
        _rolling += Frame;
        _unsteady -= Frame;
        for (var log = _street.Ground.Log; _told < log.Count; _told++)
            switch (log[_told])
            {
                case "jump": Jumps++; break;
                case "dive": _rolling = 0; break;
                case "roll":
                    // After "dive", "land", "roll" the time since the dive runs on; any other roll
                    // starts at 0.
                    if (_told < 2 || log[_told - 1] != "land" || log[_told - 2] != "dive") _rolling = 0; // the dive was its first half
                    Rolls++;
                    break;
                case "stumble":
                    Stumbles++;
                    _unsteady = StumbleSeconds;
                    Blame("the edge of the track");
                    break;
                case "dead":
                    IsDead = true;
                    Blame(Killer);
                    break;
            }
    }

    private void Blame(string otherwise)
    {
        foreach (var hit in _street.Ground.Motor.Collision.Hits)
        {
            // A face that looks upwards is something to stand on, not to run into.
            if (hit.Normal.Y > 0.8f) continue;
            var thing = _sight.Find(hit.Collider);
            Killer = $"{hit.Collider.SceneObject.Name} in {hit.Collider.SceneObject.GetAbove<Chunk>()?.Name}";
            Warning = thing?.SeenAt is { } seen ? Seconds - seen : 0;
            return;
        }
        Killer = otherwise;
    }

    /// <summary>
    /// A normally distributed number with a spread of 1, by Box and Muller. Taking the random
    /// number from 1 keeps the logarithm away from 0.
    /// </summary>
    private float Error() => MathF.Sqrt(-2 * MathF.Log(1 - _random.NextSingle())) * MathF.Cos(2 * MathF.PI * _random.NextSingle());
}
