/*
 * Keeps one factor for each TimeScaleKey and multiplies them into TimeScale, so that owners can
 * slow the game without knowing of each other. ChangeTimeScale sets a factor at once or starts a
 * gradual change, which Update carries on. TimeBehavior calls Update with real time in its frame
 * update and then passes TimeScale to the engine, so a change reaches the engine only there.
 */
namespace MAVRO.Run.TimeScales;

/// <summary>The pace of the game: the product of what all keys ask for. Only the frame clock hands it to the engine.</summary>
public static class TimeScaleController
{
    private static readonly TimeScaleKey[] _keys = Enum.GetValues<TimeScaleKey>();
    private static readonly Dictionary<TimeScaleKey, float> _timeScales = _keys.ToDictionary(key => key, _ => 1f, new TimeScaleKeyComparer());
    private static readonly Dictionary<TimeScaleKey, TimeScaleEntry> _activeEntries = new(new TimeScaleKeyComparer());
    private static readonly List<TimeScaleKey> _dictRemoveHelper = [];

    public static float TimeScale { get; private set; } = 1;

    /// <summary>
    /// The key's own factor, not the pace of the game: it can be 1 while another key holds the game
    /// at 0.
    /// </summary>
    public static float GetTimeScale(TimeScaleKey key) => _timeScales[key];

    /// <param name="duration">In real seconds. Without one the change counts at once.</param>
    public static void ChangeTimeScale(TimeScaleKey key, float target, float duration)
    {
        if (duration > 0)
        {
            if (!_activeEntries.TryGetValue(key, out var entry)) _activeEntries[key] = entry = new();
            // Starts from the present factor, so a change that replaces an unfinished one goes on
            // without a jump.
            entry.Initialize(_timeScales[key], target, duration);
            return;
        }
        // Must come before the comparison: even if the factor is already right, a change in
        // progress would move it away again.
        _activeEntries.Remove(key);
        if (IsNear(_timeScales[key], target)) return;
        _timeScales[key] = target;
        Recompute();
    }

    public static void Update(float unscaledDeltaTime)
    {
        if (_activeEntries.Count == 0) return;
        foreach (var (key, entry) in _activeEntries)
        {
            _timeScales[key] = entry.Update(unscaledDeltaTime);
            if (entry.IsDone) _dictRemoveHelper.Add(key);
        }
        // Finished keys are removed only after the loop, so that the dictionary isn't changed
        // while it is enumerated.
        foreach (var key in _dictRemoveHelper) _activeEntries.Remove(key);
        _dictRemoveHelper.Clear();
        Recompute();
    }

    private static bool IsNear(float a, float b) =>
        Math.Abs(b - a) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), float.Epsilon * 8);

    private static void Recompute()
    {
        TimeScale = 1;
        // Multiplied anew from every key, because a factor of 0 can't be divided out of the old
        // product.
        foreach (var key in _keys) TimeScale *= _timeScales[key];
    }

    private sealed class TimeScaleEntry
    {
        private float _startValue, _duration, _timePassed, _deltaValue;

        public bool IsDone => _duration <= _timePassed;

        public void Initialize(float start, float end, float duration)
        {
            _startValue = start;
            _duration = duration;
            _timePassed = 0;
            _deltaValue = end - start;
        }

        public float Update(float deltaTime)
        {
            // A long frame can't overshoot the target. From 1 to 0.4 in 2 seconds, the factor is
            // 0.85 after half a second. The duration is above 0 here, since ChangeTimeScale makes
            // entries only then.
            _timePassed = Math.Min(_timePassed + deltaTime, _duration);
            return _startValue + _timePassed / _duration * _deltaValue;
        }
    }
}
