using System.Numerics;
using System.Runtime.CompilerServices;

namespace MAVRO.Engine.Animation;

/// <summary>A clip with the places of its tracks in one mixer.</summary>
internal sealed class BoundClip(AnimationClip clip)
{
    public AnimationClip Clip => clip;
    public List<ClipTrack>? Tracks { get; set; }
    public int[] Places { get; set; } = [];

    /// <summary>What only this player's object is told, by time.</summary>
    public List<ClipEvent> OwnEvents { get; } = [];
}

/// <summary>Blends clips by weight and writes the result into the objects below one object.</summary>
/// <param name="restores">What no clip moves at the moment goes back to where it was when the mixer first saw it. Else it stays where the last clip left it.</param>
internal sealed class PoseMixer(SceneObject top, bool restores)
{
    private readonly Dictionary<string, int> _placeOf = [];
    private readonly Dictionary<AnimationClip, BoundClip> _clips = [];
    private readonly List<AnimatedValue> _values = [];
    private Vector4[] _rest = [], _pose = [], _sum = [];
    private float[] _weight = [];
    private uint[] _layers = [];
    private bool[] _isMoved = [];
    private uint _layer;
    private IReadOnlyList<IReadOnlyList<string>> _masks = [];

    /// <summary>For each layer, the objects it moves with all that is below them. An empty list means everything.</summary>
    public void SetMasks(IReadOnlyList<IReadOnlyList<string>> masks)
    {
        _masks = masks;
        for (var i = 0; i < _values.Count; i++) _layers[i] = LayersOf(_values[i]);
    }

    /// <summary>What the clip moves is looked up by <see cref="Bind()"/>, or when it first plays.</summary>
    public BoundClip Take(AnimationClip clip)
    {
        if (!_clips.TryGetValue(clip, out var bound)) _clips[clip] = bound = new(clip);
        return bound;
    }

    /// <summary>Looks everything up ahead of need.</summary>
    public void Bind()
    {
        foreach (var bound in _clips.Values) Bind(bound);
    }

    public void Begin()
    {
        _rest.AsSpan().CopyTo(_pose);
        _isMoved.AsSpan().Fill(restores);
    }

    public void BeginLayer(int index)
    {
        _layer = 1u << index;
        _sum.AsSpan().Clear();
        _weight.AsSpan().Clear();
    }

    /// <param name="time">In seconds of the clip.</param>
    public void Add(BoundClip bound, float time, float weight)
    {
        if (weight <= 0) return;
        Bind(bound);
        for (var i = 0; i < bound.Places.Length; i++)
        {
            var place = bound.Places[i];
            if (place < 0 || (_layers[place] & _layer) == 0) continue;
            var (track, target) = (bound.Tracks![i], _values[place]);
            var value = track.Keys.At(time, target.IsSwitch ? KeyPath.Step : track.Path);
            if (target.IsRotation)
            {
                if (track.Keys.Width == 3) value = Pack(Rotation.FromAngles(value.AsVector3()));
                if (Vector4.Dot(value, _weight[place] > 0 ? _sum[place] : _pose[place]) < 0) value = -value;
            }
            _sum[place] += value * weight;
            _weight[place] += weight;
        }
    }

    /// <summary>Lays what the layer's clips move over what the layers before it made.</summary>
    /// <param name="covered">For so much of the layer, what no clip moves is at rest.</param>
    public void EndLayer(float weight, float covered = 0)
    {
        for (var i = 0; i < _values.Count; i++)
        {
            if (_weight[i] < covered && (_layers[i] & _layer) != 0) AddRest(i, covered - _weight[i]);
            if (_weight[i] <= 0) continue;
            var (value, share) = (_sum[i] / _weight[i], restores ? Math.Min(_weight[i], 1) * weight : weight);
            _isMoved[i] = true;
            if (share < 1) value = Vector4.Lerp(_pose[i], value, share);
            _pose[i] = _values[i].IsRotation ? Vector4.Normalize(value) : value;
        }
    }

    /// <summary>Writes all values. That may call components, which may do anything.</summary>
    public void Apply()
    {
        for (var i = 0; i < _values.Count; i++)
            if (_isMoved[i] && _values[i].Owner.IsAlive()) _values[i].Set(_pose[i]);
    }

    /// <summary>To call when objects below the top came or went: all is looked up again.</summary>
    public void Forget()
    {
        foreach (var bound in _clips.Values) bound.Tracks = null;
        _placeOf.Clear();
        _values.Clear();
    }

    private void AddRest(int place, float weight)
    {
        var turned = _values[place].IsRotation && Vector4.Dot(_rest[place], _weight[place] > 0 ? _sum[place] : _pose[place]) < 0;
        _sum[place] += _rest[place] * (turned ? -weight : weight);
        _weight[place] += weight;
    }

    private static Vector4 Pack(Quaternion rotation) => Unsafe.BitCast<Quaternion, Vector4>(rotation);

    private void Bind(BoundClip bound)
    {
        var tracks = bound.Clip.Tracks;
        if (bound.Tracks == tracks) return; // else it is new, or changed while the game runs
        (bound.Tracks, bound.Places) = (tracks, new int[tracks.Count]);
        for (var i = 0; i < tracks.Count; i++) bound.Places[i] = PlaceOf(bound.Clip, tracks[i]);
        foreach (var call in bound.Clip.Events) call.Prepare(top);
    }

    private int PlaceOf(AnimationClip clip, ClipTrack track)
    {
        if (_placeOf.TryGetValue(track.Of, out var place)) return place;
        place = -1;
        try
        {
            if (Find(track.Of) is { } value) place = Keep(value);
            else if (!track.MayMiss) throw new Mistake($"{clip.Name} moves '{track.Of}', but there is no such thing under {top.Name}");
        }
        catch (Mistake mistake)
        {
            Stage.Report(top, mistake);
        }
        return _placeOf[track.Of] = place;
    }

    private int Keep(AnimatedValue value)
    {
        var place = _values.Count;
        _values.Add(value);
        if (place >= _rest.Length)
        {
            var size = Math.Max(32, place * 2);
            Array.Resize(ref _rest, size);
            Array.Resize(ref _pose, size);
            Array.Resize(ref _sum, size);
            Array.Resize(ref _weight, size);
            Array.Resize(ref _layers, size);
            Array.Resize(ref _isMoved, size);
        }
        _rest[place] = _pose[place] = value.Get();
        _layers[place] = LayersOf(value);
        return place;
    }

    private uint LayersOf(AnimatedValue value)
    {
        var layers = 0u;
        for (var i = 0; i < _masks.Count; i++)
            if (_masks[i].Count == 0 || IsUnder(value.Owner as SceneObject ?? ((Component)value.Owner).SceneObject, _masks[i])) layers |= 1u << i;
        return _masks.Count == 0 ? uint.MaxValue : layers;
    }

    private bool IsUnder(SceneObject? o, IReadOnlyList<string> names)
    {
        for (; o != null && o != top; o = o.Parent)
            if (names.Contains(o.Name)) return true;
        return false;
    }

    /// <summary>"Panel.Label.Color" is the Color of the Label on the Panel, however deep. The class can be left out.</summary>
    private AnimatedValue? Find(string path)
    {
        var names = path.Split('.');
        var (o, used) = (top, 0);
        while (used < names.Length - 1 && Below(o, names[used]) is { } child) (o, used) = (child, used + 1);
        var member = names[^1];
        if (used == names.Length - 1)
        {
            switch (member)
            {
                case "Active": return new ActiveValue(o);
                case "Position": return new PositionValue(o.Transform);
                case "Rotation": return new RotationValue(o.Transform);
                case "Scale": return new ScaleValue(o.Transform);
            }
            foreach (var component in o.Components)
                if (member != "Enabled" && FieldOf(component, member) is { } field) return field;
            return null;
        }
        if (used != names.Length - 2) return null;
        foreach (var component in o.Components)
        {
            if (names[used] == "Shapes" && component is IShaped shaped && shaped.ShapeIndex(member) is >= 0 and var shape) return new ShapeValue(shaped, shape);
            if (component.GetType().Name != names[used]) continue;
            return member == "Enabled" ? new EnabledValue(component) : FieldOf(component, member);
        }
        return null;
    }

    private static FieldValue? FieldOf(Component component, string name)
    {
        if (!component.Plan.Fields.TryGetValue(name, out var field)) return null;
        return FieldValue.CanMove(field.FieldType) ? new(component, field) : throw new Mistake($"a clip can't move {component.GetType().Name}.{name}, a {field.FieldType.Name}");
    }

    private static SceneObject? Below(SceneObject o, string name)
    {
        foreach (var child in o.Children)
            if (child.Name == name) return child;
        foreach (var child in o.Children)
            if (Below(child, name) is { } found) return found;
        return null;
    }
}
