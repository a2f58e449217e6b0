namespace MAVRO.Engine.Animation;

/// <summary>The present state of one layer of one animator, and those that are still fading out under it.</summary>
internal sealed class LayerPlayback(Animator animator, LayerPlan plan, int index)
{
    private readonly Playing[] _playing = new Playing[5]; // oldest first: the last one is the state
    private int _count, _changes;

    public LayerPlan Plan => plan;
    public float Weight { get; set; } = index == 0 ? 1 : plan.Source.Weight;
    public bool IsInTransition => _count > 1;
    public AnimatorStateInfo? Current => _count == 0 ? null : Info(_playing[_count - 1]);

    /// <summary>The base layer always counts.</summary>
    public bool IsActive => index == 0 || Weight > 0;

    public void Step(float seconds)
    {
        if (plan.States.Count == 0) return;
        for (var i = 0; i < _count; i++)
        {
            ref var playing = ref _playing[i];
            playing.Before = playing.Time;
            playing.Time += seconds * SpeedOf(playing.State) / LengthOf(playing.State);
            playing.Fade = playing.FadeLength > 0 ? Math.Min(playing.Fade + seconds / playing.FadeLength, 1) : 1;
        }
        if (_count == 0) Enter(plan.Top, 0, 0);
        else if (FindWay() is { } way) Take(way);
        EndFades();
        Update();
    }

    /// <summary>Goes to a state at once. Left and entered calls run as for a transition.</summary>
    public void Play(StatePlan state, float time)
    {
        Enter(state, 0, time);
        EndFades();
    }

    public void CrossFade(StatePlan state, float seconds)
    {
        Enter(state, seconds, 0);
        EndFades();
    }

    /// <summary>Back to before the first state, without a call.</summary>
    public void Clear()
    {
        _count = 0;
        _changes++;
    }

    /// <summary>Adds what shows to the pose, and what playback passed to the events.</summary>
    public void Mix(PoseMixer mixer, BoundClip[][] clips, List<ClipEvent> events)
    {
        mixer.BeginLayer(index);
        var covered = 0f;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var playing = ref _playing[i];
            var weight = WeightOf(i);
            var (first, second, share) = Choose(playing.State);
            if (first < 0 || (weight <= 0 && !playing.Starts)) continue; // who begins to fade in has no weight yet, but its first events
            var bound = clips[playing.State.Number];
            Add(mixer, playing, bound[first], weight * (1 - share));
            if (share > 0) Add(mixer, playing, bound[second], weight * share);
            covered += weight;
            if (plan.Source.Mask.Count == 0) CollectEvents(playing, bound[share > 0.5f ? second : first], events);
        }
        mixer.EndLayer(index == 0 ? 1 : Weight, plan.Source.Covers ? covered : 0);
    }

    /// <summary>After each pose: what lies right at the beginning of a clip has had its turn.</summary>
    public void ForgetStarts()
    {
        for (var i = 0; i < _count; i++) _playing[i].Starts = false;
    }

    public void GetClips(BoundClip[][] clips, List<PlayingClip> into, bool currentOnly)
    {
        for (var i = currentOnly ? Math.Max(_count - 1, 0) : 0; i < _count; i++)
        {
            var (first, second, share) = Choose(_playing[i].State);
            if (first < 0) continue;
            var bound = clips[_playing[i].State.Number];
            into.Add(new(bound[first].Clip, WeightOf(i) * (1 - share)));
            if (share > 0) into.Add(new(bound[second].Clip, WeightOf(i) * share));
        }
    }

    private static void Add(PoseMixer mixer, in Playing playing, BoundClip bound, float weight)
    {
        var time = playing.State.Loops ? playing.Time - Math.Floor(playing.Time) : Math.Clamp(playing.Time, 0, 1);
        mixer.Add(bound, (float)time * bound.Clip.Length, weight);
    }

    /// <summary>Of two blended clips only the heavier one is asked: both have the same step, a moment apart.</summary>
    private static void CollectEvents(in Playing playing, BoundClip bound, List<ClipEvent> events)
    {
        var (loops, clip) = (playing.State.Loops, bound.Clip);
        var rounds = loops ? Math.Floor(playing.Before) : 0;
        var (from, to) = ((float)(playing.Before - rounds), (float)(playing.Time - rounds));
        clip.CollectEvents(clip.Events, from, to, loops, playing.Starts, events);
        clip.CollectEvents(bound.OwnEvents, from, to, loops, playing.Starts, events);
    }

    private WayPlan? FindWay()
    {
        var playing = _playing[_count - 1];
        foreach (var way in playing.State.Ways)
            if (IsDue(way, playing) && animator.Hold(way.Conditions, index)) return way;
        return null;
    }

    private static bool IsDue(WayPlan way, in Playing playing)
    {
        if (way.Source.At is not { } at) return true;
        return playing.State.Loops && at <= 1 ? Math.Floor(playing.Time - at) > Math.Floor(playing.Before - at) : playing.Time >= at;
    }

    private void Take(WayPlan way)
    {
        animator.Consume(way.Conditions);
        if (way.To != null) Enter(way.To, way.Source.Fade, way.Source.Start);
    }

    private void Enter(NodePlan node, float fade, float time)
    {
        var from = _count > 0 ? _playing[_count - 1].State.Machine! : null;
        for (var i = 0; node is MachinePlan machine; i++)
        {
            if (i > 32) throw new InvalidOperationException($"{machine.Node.Name} leads into itself");
            if (machine.Machine != null) EnterMachines(machine.Machine, ref from);
            EnterMachine(machine, ref from); // also when we come from inside: it chooses anew
            node = machine.First;
            foreach (var way in machine.Entries)
            {
                if (!animator.Hold(way.Conditions, index)) continue;
                animator.Consume(way.Conditions);
                node = way.To ?? node;
                break;
            }
        }
        EnterMachines(node.Machine!, ref from);
        var state = (StatePlan)node;
        if (_count == _playing.Length) Leave(0); // so many fades at once: the oldest hardly shows
        _playing[_count++] = new() { State = state, Time = time, Before = time, Starts = true, FadeLength = fade, Fade = fade > 0 ? 0 : 1 };
        _changes++;
        foreach (var behaviour in animator.BehavioursOf(state))
        {
            try { behaviour.OnStateEntered(animator, Info(_playing[_count - 1]), index); }
            catch (Exception e) { Stage.Report(animator, e); }
        }
    }

    /// <summary>Tells the machines around the new state that did not hold the old one, from the outside in.</summary>
    private void EnterMachines(MachinePlan machine, ref MachinePlan? from)
    {
        if (from != null && from.IsIn(machine)) return;
        if (machine.Machine != null) EnterMachines(machine.Machine, ref from);
        EnterMachine(machine, ref from);
    }

    private void EnterMachine(MachinePlan machine, ref MachinePlan? from)
    {
        from = machine;
        foreach (var behaviour in animator.BehavioursOf(machine))
        {
            try { behaviour.OnMachineEntered(animator, index); }
            catch (Exception e) { Stage.Report(animator, e); }
        }
    }

    /// <summary>Whoever lies under a state that has fully faded in is over.</summary>
    private void EndFades()
    {
        for (var i = _count - 1; i > 0; i--)
        {
            if (_playing[i].Fade < 1) continue;
            var changes = _changes + i;
            for (; i > 0; i--) Leave(0);
            if (_changes != changes) return; // a call went elsewhere, and ended the fades there
        }
    }

    private void Leave(int place)
    {
        var left = _playing[place];
        Array.Copy(_playing, place + 1, _playing, place, --_count - place);
        _changes++;
        var info = Info(left);
        foreach (var behaviour in animator.BehavioursOf(left.State))
        {
            try { behaviour.OnStateLeft(animator, info, index); }
            catch (Exception e) { Stage.Report(animator, e); }
        }
        for (var machine = left.State.Machine; machine != null && !IsWithin(machine); machine = machine.Machine)
        {
            foreach (var behaviour in animator.BehavioursOf(machine))
            {
                try { behaviour.OnMachineLeft(animator, index); }
                catch (Exception e) { Stage.Report(animator, e); }
            }
        }
    }

    private bool IsWithin(MachinePlan machine)
    {
        for (var i = 0; i < _count; i++)
            if (_playing[i].State.IsIn(machine)) return true;
        return false;
    }

    private void Update()
    {
        var changes = _changes;
        for (var i = 0; i < _count; i++)
        {
            foreach (var behaviour in animator.BehavioursOf(_playing[i].State))
            {
                try { behaviour.OnStateUpdated(animator, Info(_playing[i]), index); }
                catch (Exception e) { Stage.Report(animator, e); }
                if (_changes != changes) return; // it went to another state
            }
        }
    }

    /// <summary>What is left of a state under the fades above it.</summary>
    private float WeightOf(int place)
    {
        var weight = place == 0 ? 1 : _playing[place].Fade;
        for (var i = place + 1; i < _count; i++) weight *= 1 - _playing[i].Fade;
        return weight;
    }

    /// <summary>The two clips between which the parameter stands, and the share of the second.</summary>
    private (int First, int Second, float Share) Choose(StatePlan state)
    {
        var (count, places) = (state.Source.Clips.Count, state.Source.Places);
        if (count < 2 || state.By < 0) return (count - 1 < 0 ? -1 : 0, 0, 0);
        var value = animator.ValueAt(state.By);
        for (var i = 0; i < count; i++)
        {
            var place = i < places.Count ? places[i] : i;
            if (value > place) continue;
            if (i == 0 || value == place) return (i, 0, 0);
            var before = i - 1 < places.Count ? places[i - 1] : i - 1;
            return (i - 1, i, (value - before) / (place - before));
        }
        return (count - 1, 0, 0);
    }

    private float SpeedOf(StatePlan state) => state.Source.Speed * (state.SpeedBy < 0 ? 1 : animator.ValueAt(state.SpeedBy));

    private float LengthOf(StatePlan state)
    {
        var (first, second, share) = Choose(state);
        if (first < 0) return 1;
        var clips = animator.ClipsOf(state);
        return share > 0 ? clips[first].Clip.Length * (1 - share) + clips[second].Clip.Length * share : clips[first].Clip.Length;
    }

    private AnimatorStateInfo Info(in Playing playing) => new(playing.State.Source.Name, playing.State.Id, (float)playing.Time, LengthOf(playing.State), playing.State.Loops);

    private struct Playing
    {
        public StatePlan State;

        /// <summary>In lengths, now and a frame ago: some states last for days.</summary>
        public double Time, Before;
        public float Fade, FadeLength;

        /// <summary>Entered in this frame.</summary>
        public bool Starts;
    }
}
