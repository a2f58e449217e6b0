namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>What the loudness leaves open: the fine form of the spectrum, in several passes that add up.</summary>
internal sealed class Residue
{
    private const int Passes = 8, Scattered = 0, Interleaved = 2;

    private readonly int _form, _begin, _end, _size;

    /// <summary>Tells which kind each stretch of the spectrum is of, for several of them at once.</summary>
    private readonly Codebook _kinds;

    /// <summary>By kind and pass.</summary>
    private readonly Codebook?[][] _books;

    public Residue(ref BitReader bits, Codebook[] books)
    {
        _form = bits.Read(16);
        if (_form > Interleaved) throw new InvalidDataException("its spectrum has an unknown form");
        (_begin, _end, _size) = (bits.Read(24), bits.Read(24), bits.Read(24) + 1);
        _books = new Codebook?[bits.Read(6) + 1][];
        _kinds = books[bits.Read(8)];
        var passes = new int[_books.Length];
        for (var kind = 0; kind < passes.Length; kind++) passes[kind] = bits.Read(3) | (bits.ReadFlag() ? bits.Read(5) << 3 : 0);
        for (var kind = 0; kind < passes.Length; kind++)
        {
            _books[kind] = new Codebook?[Passes];
            for (var pass = 0; pass < Passes; pass++)
                if ((passes[kind] >> pass & 1) != 0) _books[kind][pass] = books[bits.Read(8)];
        }
    }

    /// <summary>Whether all channels are written as one, a value of each in turn.</summary>
    public bool IsInterleaved => _form == Interleaved;

    /// <summary>Adds to what is there. A packet that ends early leaves the rest as it is.</summary>
    public void Read(ref BitReader bits, ReadOnlySpan<float[]> spectra, int length)
    {
        var (begin, end) = (Math.Min(_begin, length), Math.Min(_end, length));
        var stretches = Math.Max(end - begin, 0) / _size;
        Span<byte> kinds = stackalloc byte[stretches * spectra.Length];
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var first = 0; first < stretches; first += _kinds.Dimensions)
            {
                var next = Math.Min(first + _kinds.Dimensions, stretches);
                for (var i = 0; i < spectra.Length && pass == 0; i++)
                    if (!ReadKinds(ref bits, kinds[(i * stretches + first)..(i * stretches + next)])) return;
                for (var stretch = first; stretch < next; stretch++)
                    for (var i = 0; i < spectra.Length; i++)
                    {
                        if (_books[kinds[i * stretches + stretch]][pass] is not { } book) continue;
                        if (!Add(ref bits, book, spectra[i].AsSpan(begin + stretch * _size, _size))) return;
                    }
            }
        }
    }

    private bool ReadKinds(ref BitReader bits, Span<byte> kinds)
    {
        var all = _kinds.Read(ref bits);
        for (var i = _kinds.Dimensions - 1; i >= 0; i--, all /= _books.Length)
            if (i < kinds.Length) kinds[i] = (byte)(Math.Max(all, 0) % _books.Length);
        return !bits.IsOver;
    }

    private bool Add(ref BitReader bits, Codebook book, Span<float> stretch)
    {
        var (count, step) = (stretch.Length / book.Dimensions, _form == Scattered ? stretch.Length / book.Dimensions : 1);
        for (var i = 0; i < count; i++)
        {
            var values = book.ReadValues(ref bits);
            if (values.IsEmpty) return false;
            var at = _form == Scattered ? i : i * book.Dimensions;
            foreach (var value in values)
            {
                stretch[at] += value;
                at += step;
            }
        }
        return true;
    }
}
