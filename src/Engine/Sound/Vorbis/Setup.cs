namespace MAVRO.Engine.Sound.Vorbis;

/// <summary>All tables that a sound is written with. Sounds from the same hand share them.</summary>
internal sealed class Setup
{
    /// <summary>Ten times what the richest sounds need.</summary>
    private const int MostValues = 1 << 21;

    private static readonly List<Setup> _known = [];

    private readonly byte[] _source;
    private readonly Mode[] _modes;

    private Setup(byte[] packet, int channels)
    {
        (_source, Channels) = (packet, channels);
        var bits = new BitReader([.. packet, .. new byte[8]], Magic, packet.Length);
        var (books, room) = (new Codebook[bits.Read(8) + 1], MostValues);
        for (var i = 0; i < books.Length; i++) books[i] = new(ref bits, ref room);
        for (var i = bits.Read(6) + 1; i > 0; i--) bits.Skip(16); // never used
        var floors = new Floor[bits.Read(6) + 1];
        for (var i = 0; i < floors.Length; i++) floors[i] = new(ref bits, books);
        var residues = new Residue[bits.Read(6) + 1];
        for (var i = 0; i < residues.Length; i++) residues[i] = new(ref bits, books);
        var mappings = new Mapping[bits.Read(6) + 1];
        for (var i = 0; i < mappings.Length; i++) mappings[i] = new(ref bits, channels, floors, residues);
        _modes = new Mode[bits.Read(6) + 1];
        for (var i = 0; i < _modes.Length; i++)
        {
            var isLong = bits.ReadFlag();
            bits.Skip(32);
            _modes[i] = new(isLong, mappings[bits.Read(8)]);
        }
        if (!bits.ReadFlag() || bits.IsOver) throw new InvalidDataException("its tables are cut short");
    }

    /// <summary>Every packet but those of sound begins with its number and six letters.</summary>
    public const int Magic = 7;

    public int Channels { get; }

    public static Setup Read(ReadOnlySpan<byte> packet, int channels)
    {
        lock (_known)
        {
            foreach (var setup in _known)
                if (setup.Channels == channels && packet.SequenceEqual(setup._source)) return setup;
            var added = new Setup(packet.ToArray(), channels);
            _known.Add(added);
            return added;
        }
    }

    /// <summary>Reads how a packet is written. None: it is no sound.</summary>
    public Mode? ReadMode(ref BitReader bits)
    {
        if (bits.ReadFlag()) return null;
        var number = bits.Read(BitReader.WidthOf(_modes.Length - 1));
        if (number >= _modes.Length || bits.IsOver) return null;
        if (_modes[number].IsLong) bits.Skip(2); // how long its neighbours are, which we know
        return _modes[number];
    }
}

internal sealed record Mode(bool IsLong, Mapping Mapping);

/// <summary>Which tables a channel is written with, and which channels hold only what differs from another.</summary>
internal sealed class Mapping
{
    private readonly int[] _groups;
    private readonly (Floor Floor, Residue Residue)[] _tables;

    public Mapping(ref BitReader bits, int channels, Floor[] floors, Residue[] residues)
    {
        bits.Skip(16);
        _tables = new (Floor, Residue)[bits.ReadFlag() ? bits.Read(4) + 1 : 1];
        Couples = new (int, int)[bits.ReadFlag() ? bits.Read(8) + 1 : 0];
        var width = BitReader.WidthOf(channels - 1);
        for (var i = 0; i < Couples.Length; i++) Couples[i] = (bits.Read(width), bits.Read(width));
        bits.Skip(2);
        _groups = new int[channels];
        for (var i = 0; i < channels && _tables.Length > 1; i++) _groups[i] = bits.Read(4);
        for (var i = 0; i < _tables.Length; i++)
        {
            bits.Skip(8);
            _tables[i] = (floors[bits.Read(8)], residues[bits.Read(8)]);
        }
        if (_groups.Any(group => group >= _tables.Length) || Couples.Any(couple => Math.Max(couple.Size, couple.Angle) >= channels))
            throw new InvalidDataException("its channels are mixed up");
    }

    public (int Size, int Angle)[] Couples { get; }
    public int Groups => _tables.Length;

    public int GroupOf(int channel) => _groups[channel];
    public Floor FloorOf(int channel) => _tables[_groups[channel]].Floor;
    public Residue ResidueOf(int group) => _tables[group].Residue;
}
