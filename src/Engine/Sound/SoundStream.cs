using System.Collections.Concurrent;
using MAVRO.Engine.Sound.Vorbis;

namespace MAVRO.Engine.Sound;

/// <summary>A long sound while it is heard: a second around the place where it is. One thread reads for all of them, because the pool may be busy with a whole city.</summary>
/// <param name="first">The frames before this one are somebody else's. After the last comes this one again.</param>
/// <param name="room">How many frames it holds.</param>
internal sealed class SoundStream(VorbisFile file, int first, int room = 1 << 16)
{
    private static readonly BlockingCollection<SoundStream> _hungry = StartReader();

    private readonly Lock _gate = new();
    private readonly int _frames = file.Frames - first;
    private VorbisDecoder? _decoder;
    private short[] _samples = [];

    /// <summary>What is there: from this frame on, counted from the first, so many. The ring holds them from that place on.</summary>
    private int _begin, _count, _place;
    private int _wanted, _isHungry;

    /// <summary>The sound goes on from this frame, or soon after it.</summary>
    public void Expect(int frame)
    {
        lock (_gate) Want(Math.Max(frame - first, 0));
    }

    /// <summary>Takes some frames, and reads on after them.</summary>
    /// <returns>False: they aren't there yet.</returns>
    public bool TryRead(int frame, Span<short> samples)
    {
        lock (_gate)
        {
            var skipped = Want(frame - first);
            if (skipped + samples.Length / file.Channels > _count) return false;
            var from = (_place + skipped) % room * file.Channels;
            var straight = Math.Min(samples.Length, _samples.Length - from);
            _samples.AsSpan(from, straight).CopyTo(samples);
            _samples.AsSpan(0, samples.Length - straight).CopyTo(samples[straight..]);
            return true;
        }
    }

    private static BlockingCollection<SoundStream> StartReader()
    {
        var hungry = new BlockingCollection<SoundStream>();
        new Thread(() =>
        {
            foreach (var stream in hungry.GetConsumingEnumerable()) stream.Feed();
        })
        { IsBackground = true, Name = "sounds" }.Start();
        return hungry;
    }

    /// <returns>How many frames come before it.</returns>
    private int Want(int frame)
    {
        _wanted = frame;
        var skipped = After(_begin, frame);
        if (_count - skipped < room / 2 && Interlocked.Exchange(ref _isHungry, 1) == 0) _hungry.Add(this);
        return skipped;
    }

    /// <summary>The way from one frame to another, around the end.</summary>
    private int After(int from, int to) => (to - from + _frames) % _frames;

    private void Feed()
    {
        _isHungry = 0;
        if (_decoder == null) (_decoder, _samples) = (new(file), new short[room * file.Channels]);
        while (MakeRoom(out var next))
        {
            var from = (_place + _count) % room;
            var count = Math.Min(Math.Min(room / 8, room - from), _frames - next); // up to the end of the ring, or of the sound
            var samples = _samples.AsSpan(from * file.Channels, count * file.Channels);
            samples[_decoder.Read(samples)..].Clear();
            lock (_gate) _count += count;
            if (next + count == _frames) _decoder.Seek(first);
        }
    }

    /// <summary>Drops what was heard, or all when the sound has jumped.</summary>
    /// <param name="next">The frame to go on with.</param>
    /// <returns>False: there is enough.</returns>
    private bool MakeRoom(out int next)
    {
        lock (_gate)
        {
            var skipped = After(_begin, _wanted);
            if (_count == 0 || skipped > _count)
            {
                (_begin, _count, _place) = (_wanted, 0, 0);
                _decoder!.Seek(first + _wanted);
            }
            else (_begin, _count, _place) = (_wanted, _count - skipped, (_place + skipped) % room);
            next = (_begin + _count) % _frames;
            return _count <= room - room / 8;
        }
    }
}
