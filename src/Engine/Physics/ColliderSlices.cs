using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>Colliders by the slices of the track they lie in, so that a query looks only at those around it.</summary>
internal sealed class ColliderSlices
{
    private const float Depth = 32;
    private const int Ring = 256; // 8,192 units ahead before two slices share a list
    private readonly List<Collider>[] _slices = new List<Collider>[Ring];
    private readonly List<Collider> _all = new(2048), _wide = new(16); // wide: longer than the ring

    public ColliderSlices()
    {
        for (var i = 0; i < Ring; i++) _slices[i] = new(32);
    }

    public List<Collider> All => _all;

    public void Add(Collider collider)
    {
        collider.Place.Index = _all.Count;
        _all.Add(collider);
    }

    public void Remove(Collider collider)
    {
        Take(collider);
        var last = _all[^1];
        _all[last.Place.Index = collider.Place.Index] = last;
        _all.RemoveAt(_all.Count - 1);
        collider.Place.Index = -1;
    }

    /// <summary>Puts a collider where it is now.</summary>
    public void Put(Collider collider)
    {
        Take(collider);
        ref var place = ref collider.Place;
        (place.From, place.To) = (Slice(collider.Min.Z), Slice(collider.Max.Z));
        if (place.To - place.From >= Ring) _wide.Add(collider);
        else for (var slice = place.From; slice <= place.To; slice++) _slices[slice & (Ring - 1)].Add(collider);
    }

    /// <summary>Those whose bounds meet the box, each once.</summary>
    public Near Around(Vector3 min, Vector3 max, int mask) => new(this, min, max, mask);

    private static int Slice(float z) => (int)MathF.Floor(Math.Clamp(z, -1e8f, 1e8f) / Depth);

    private void Take(Collider collider)
    {
        ref var place = ref collider.Place;
        if (place.To - place.From >= Ring) _wide.Remove(collider);
        else for (var slice = place.From; slice <= place.To; slice++)
        {
            var list = _slices[slice & (Ring - 1)];
            list[list.LastIndexOf(collider)] = list[^1];
            list.RemoveAt(list.Count - 1);
        }
        place.To = place.From - 1;
    }

    internal ref struct Near
    {
        private readonly ColliderSlices _slices;
        private readonly Vector3 _min, _max;
        private readonly int _mask, _from, _to;
        private readonly bool _isEverywhere;
        private List<Collider> _list;
        private int _slice, _index = -1;

        public Near(ColliderSlices slices, Vector3 min, Vector3 max, int mask)
        {
            _slices = slices;
            _min = min;
            _max = max;
            _mask = mask;
            (_from, _to) = (Slice(min.Z), Slice(max.Z));
            _isEverywhere = _to - _from >= Ring;
            (_list, _slice) = (_isEverywhere ? slices._all : slices._wide, _from - 1);
        }

        public Collider Current { get; private set; } = null!;

        public readonly Near GetEnumerator() => this;

        public bool MoveNext()
        {
            while (true)
            {
                while (++_index < _list.Count)
                {
                    Current = _list[_index];
                    if (IsFirstSight() && Current.IsAlive() && (_mask >> Current.SceneObject.Layer.Index & 1) != 0 && MeetsBounds()) return true;
                }
                if (_isEverywhere || _slice == _to) return false;
                _list = _slices._slices[++_slice & (Ring - 1)];
                _index = -1;
            }
        }

        /// <summary>Not seen in an earlier slice, nor one of another lap of the ring.</summary>
        private readonly bool IsFirstSight() => _isEverywhere || _slice < _from || _slice == Math.Max(Current.Place.From, _from) && _slice <= Current.Place.To;

        private readonly bool MeetsBounds()
        {
            ref readonly var volume = ref Current.Volume;
            return volume.Min.X <= _max.X && volume.Max.X >= _min.X && volume.Min.Y <= _max.Y && volume.Max.Y >= _min.Y && volume.Min.Z <= _max.Z && volume.Max.Z >= _min.Z;
        }
    }
}
