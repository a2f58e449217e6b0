namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>The rough loudness over all frequencies, as a line through a few points.</summary>
internal sealed class Floor
{
    public const int MostPoints = 65;

    private static readonly int[] _ranges = [256, 128, 86, 64];

    /// <summary>From -140 dB to none.</summary>
    private static readonly float[] _loudness = [.. Enumerable.Range(-255, 256).Select(step => MathF.Pow(10, step * 140 / 256f / 20))];

    private readonly int[] _partitions;
    private readonly (int Count, int Width, Codebook? Choice, Codebook?[] Books)[] _classes;
    private readonly int _step, _range;
    private readonly int[] _places, _order, _below, _above;

    public Floor(ref BitReader bits, Codebook[] books)
    {
        if (bits.Read(16) != 1) throw new InvalidDataException("its loudness is written in the old way");
        _partitions = new int[bits.Read(5)];
        for (var i = 0; i < _partitions.Length; i++) _partitions[i] = bits.Read(4);
        _classes = new (int, int, Codebook?, Codebook?[])[_partitions.Append(-1).Max() + 1];
        for (var i = 0; i < _classes.Length; i++)
        {
            var (count, choices) = (bits.Read(3) + 1, bits.Read(2));
            _classes[i] = (count, choices, choices > 0 ? books[bits.Read(8)] : null, new Codebook?[1 << choices]);
            for (var k = 0; k < 1 << choices; k++) _classes[i].Books[k] = bits.Read(8) is > 0 and var number ? books[number - 1] : null;
        }
        _step = bits.Read(2) + 1;
        _range = _ranges[_step - 1];
        var width = bits.Read(4);
        var places = new List<int> { 0, 1 << width };
        foreach (var kind in _partitions)
            for (var k = 0; k < _classes[kind].Count; k++) places.Add(bits.Read(width));
        if (places.Count > MostPoints || places.Distinct().Count() < places.Count) throw new InvalidDataException("its loudness has impossible points");
        _places = [.. places];
        _order = [.. Enumerable.Range(0, _places.Length).OrderBy(i => _places[i])];
        _below = [.. _places.Select((place, i) => Enumerable.Range(0, i).Where(k => _places[k] < place).DefaultIfEmpty().MaxBy(k => _places[k]))];
        _above = [.. _places.Select((place, i) => Enumerable.Range(0, i).Where(k => _places[k] > place).DefaultIfEmpty().MinBy(k => _places[k]))];
    }

    public int Points => _places.Length;

    /// <returns>False for silence.</returns>
    public bool Read(ref BitReader bits, Span<int> heights)
    {
        if (!bits.ReadFlag()) return false;
        var width = BitReader.WidthOf(_range - 1);
        (heights[0], heights[1]) = (bits.Read(width), bits.Read(width));
        var at = 2;
        foreach (var kind in _partitions)
        {
            var (count, choiceWidth, choice, books) = _classes[kind];
            var chosen = choice?.Read(ref bits) ?? 0;
            for (var k = 0; k < count; k++, chosen >>= choiceWidth) heights[at++] = books[chosen & ((1 << choiceWidth) - 1)]?.Read(ref bits) ?? 0;
        }
        return !bits.IsOver;
    }

    /// <summary>Makes each frequency as loud as the line says.</summary>
    public void Shape(Span<int> heights, Span<float> spectrum)
    {
        Span<bool> isUsed = stackalloc bool[MostPoints];
        (isUsed[0], isUsed[1]) = (true, true);
        for (var i = 2; i < _places.Length; i++) Unfold(i, heights, isUsed);

        var (x, y) = (0, heights[0] * _step);
        foreach (var i in _order.AsSpan(1))
        {
            if (!isUsed[i]) continue;
            var (endX, endY) = (_places[i], heights[i] * _step);
            Draw(x, y, endX, endY, spectrum);
            (x, y) = (endX, endY);
        }
        if (x < spectrum.Length) Draw(x, y, spectrum.Length, y, spectrum);
    }

    /// <summary>A point is written as its distance from the line between its neighbours, which have come before: to the roomier side and the other in turn.</summary>
    private void Unfold(int i, Span<int> heights, Span<bool> isUsed)
    {
        var (below, above, written) = (_below[i], _above[i], heights[i]);
        var expected = Between(_places[below], heights[below], _places[above], heights[above], _places[i]);
        if (written == 0)
        {
            heights[i] = expected;
            return;
        }
        (isUsed[below], isUsed[above], isUsed[i]) = (true, true, true);
        var (up, down) = (_range - expected, expected);
        heights[i] = written >= 2 * Math.Min(up, down) ? up > down ? written : _range - 1 - written
            : (written & 1) != 0 ? expected - (written + 1) / 2 : expected + written / 2;
    }

    private static int Between(int x0, int y0, int x1, int y1, int x)
    {
        var way = Math.Abs(y1 - y0) * (x - x0) / (x1 - x0);
        return y1 < y0 ? y0 - way : y0 + way;
    }

    /// <summary>In whole steps, as whoever wrote the sound drew it.</summary>
    private static void Draw(int x0, int y0, int x1, int y1, Span<float> spectrum)
    {
        var (width, rise) = (x1 - x0, y1 - y0);
        var flat = rise / width;
        var (extra, slip, y) = (Math.Abs(rise) - Math.Abs(flat * width), 0, y0);
        for (var x = x0; x < Math.Min(x1, spectrum.Length); x++)
        {
            spectrum[x] *= _loudness[Math.Clamp(y, 0, 255)];
            y += flat;
            slip += extra;
            if (slip < width) continue;
            slip -= width;
            y += Math.Sign(rise);
        }
    }
}
