using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>Who is inside which trigger. Ways are swept, not sampled, so that nobody is too fast for a thin volume.</summary>
internal sealed class TriggerPairs(CollisionWorld world)
{
    private readonly List<Pair> _inside = new(64), _left = new(64);
    private readonly List<(float At, Pair Pair)> _entered = new(64);

    private readonly record struct Pair(Collider Trigger, Collider Guest)
    {
        public bool IsThere => Trigger is { Place.IsThere: true, IsTrigger: true } && Guest.Place.IsThere && Trigger.IsAlive() && Guest.IsAlive();
    }

    /// <summary>Compares the world with the last look, then tells all changes.</summary>
    public void Look()
    {
        world.Settle();
        _inside.RemoveAll(static pair => !pair.IsThere);
        foreach (var character in world.Characters) Follow(character);
        foreach (var sensor in world.Sensors)
            if (sensor.IsTrigger) Search(sensor);
        SortByTime();
        foreach (var (_, pair) in _entered) _inside.Add(pair);
        foreach (var pair in _inside)
            if (!IsInside(pair)) _left.Add(pair);
        foreach (var pair in _left) _inside.Remove(pair);
        Rest();

        foreach (var (_, pair) in _entered) Tell(pair, entered: true);
        foreach (var pair in _left) Tell(pair, entered: false);
        _entered.Clear();
        _left.Clear();
    }

    private void Rest()
    {
        foreach (var character in world.Characters) character.Way.Clear();
        foreach (var collider in world.Moved) collider.Place.Before = collider.Volume.Center;
        world.Moved.Clear();
        world.Round++;
    }

    /// <summary>First the triggers moved, then the character: a way without a leap, whatever the order was.</summary>
    private void Follow(CharacterController character)
    {
        if (!character.DetectCollisions) return;
        var mask = world.PartnersOf(character.SceneObject.Layer);
        var body = character.Volume;
        var start = character.Way.Count > 0 ? character.Way[0].From : body.Foot;
        foreach (var trigger in world.Moved)
        {
            var motion = trigger.Volume.Center - trigger.Place.Before;
            if (trigger.Place.IsThere && trigger.IsTrigger && (mask >> trigger.SceneObject.Layer.Index & 1) != 0)
                Pass(trigger, character, start + motion, -motion, -1);
        }
        character.Way.Add((body.Foot, Vector3.Zero)); // where it stands now, also after a leap
        for (var i = 0; i < character.Way.Count; i++)
        {
            var (from, by) = character.Way[i];
            var (reach, top) = (new Vector3(body.Radius), new Vector3(0, body.CoreLength, 0));
            foreach (var trigger in world.Around(Vector3.Min(from, from + by) - reach, Vector3.Max(from, from + by) + top + reach, mask))
                if (trigger.IsTrigger) Pass(trigger, character, from, by, i);
        }
    }

    private void Pass(Collider trigger, CharacterController character, Vector3 from, Vector3 by, int part)
    {
        var pair = new Pair(trigger, character);
        if (IsKnown(pair)) return;
        var (length, radius) = (character.Volume.CoreLength, character.Volume.Radius);
        if (Sweep.Capsule(trigger.Volume, from, length, radius, by, 1, true, out var time, out _, out _, out _)) _entered.Add((part + time, pair));
    }

    private void Search(Collider sensor)
    {
        ref readonly var volume = ref sensor.Volume;
        var motion = volume.Center - sensor.Place.Before;
        var mask = world.PartnersOf(sensor.SceneObject.Layer);
        foreach (var guest in world.Around(Vector3.Min(volume.Min, volume.Min - motion), Vector3.Max(volume.Max, volume.Max - motion), mask))
        {
            var pair = new Pair(sensor, guest);
            if (guest == sensor || guest is CharacterController || IsKnown(pair)) continue;
            if (Sweep.Passes(volume, motion, guest.Volume, out var time)) _entered.Add((time, pair));
        }
    }

    private bool IsKnown(Pair pair)
    {
        foreach (var (_, known) in _entered)
            if (known == pair) return true;
        return _inside.Contains(pair);
    }

    private bool IsInside(Pair pair) => pair.Guest is not CharacterController { DetectCollisions: false }
        && (world.PartnersOf(pair.Guest.SceneObject.Layer) & pair.Trigger.SceneObject.Layer.Mask) != 0
        && Sweep.Meets(pair.Trigger.Volume, pair.Guest.Volume);

    /// <summary>A handful, nearly sorted already.</summary>
    private void SortByTime()
    {
        for (var i = 1; i < _entered.Count; i++)
        {
            var one = _entered[i];
            var at = i;
            for (; at > 0 && IsBefore(one, _entered[at - 1]); at--) _entered[at] = _entered[at - 1];
            _entered[at] = one;
        }
    }

    private static bool IsBefore((float At, Pair Pair) one, (float At, Pair Pair) other) =>
        one.At < other.At || one.At == other.At && one.Pair.Trigger.Place.Serial < other.Pair.Trigger.Place.Serial;

    private static void Tell(Pair pair, bool entered)
    {
        if (!pair.IsThere) return; // an earlier call took one of them away
        foreach (var component in pair.Trigger.SceneObject.Components)
        {
            if (component is not ITriggerListener listener || !component.IsAlive()) continue;
            try
            {
                if (entered) listener.OnTriggerEnter(pair.Guest);
                else listener.OnTriggerExit(pair.Guest);
            }
            catch (Exception e)
            {
                Stage.Report(component, e);
            }
        }
    }
}
