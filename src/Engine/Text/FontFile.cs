/*
 * Collects a font's weight and a rough map of its characters without loading the whole file. Read
 * finds the tables through the directory, and ReadLetters passes each range of characters to Mark,
 * which flags pages of 256. MayHave and Strangeness then answer from memory. Anything malformed
 * throws on the way and makes Read return null.
 */
using System.Buffers.Binary;

namespace MAVRO.Engine.Text;

/// <summary>What has to be known of an installed font to choose it: read from a few places of its file, for there may be thousands.</summary>
internal sealed class FontFile
{
    private const int Pages = 0x110000 >> 8;

    private static readonly string[] _odd = ["Serif", "Mono", "Emoji", "Condensed", "Italic", "Oblique"];

    /// <summary>
    /// One flag for 256 characters, set if any range touches the page. A yes from MayHave is
    /// therefore only likely, but a no means that no range read here covers the character.
    /// </summary>
    private readonly bool[] _hasLettersOn = new bool[Pages];

    private FontFile(string path, int weight) => (Path, Weight) = (path, weight);

    public string Path { get; }
    public int Weight { get; }

    /// <summary>None if it is no font, or one that nobody can read.</summary>
    public static FontFile? Read(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            var start = U32(Bytes(file, 0, 16), 0) == Tag("ttcf") ? U32(Bytes(file, 12, 4), 0) : 0; // the first face of several
            var directory = Bytes(file, start + 12, U16(Bytes(file, start, 12), 4) * 16);
            var (facts, letters) = (Find(directory, "OS/2"), Find(directory, "cmap"));
            if (letters == 0) return null;
            // Without an "OS/2" table the font counts as ordinary, 400.
            var font = new FontFile(path, facts == 0 ? 400 : U16(Bytes(file, facts, 6), 4));
            font.ReadLetters(file, letters);
            return font;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    /// <summary>Whether it has letters like this one, and most likely this one.</summary>
    public bool MayHave(int character) => _hasLettersOn[character >> 8];

    /// <summary>How ill it fits beside a face of this weight.</summary>
    public int Strangeness(int weight)
    {
        // Lower fits better. Beside weight 400, "SomeSans-Bold.ttf" of weight 700 scores 300, and
        // "SomeSerif.ttf" of weight 400 scores 3500, so the kind of face outweighs its weight.
        var name = System.IO.Path.GetFileName(Path);
        return Math.Abs(Weight - weight)
            + (_odd.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)) ? 3000 : 0)
            + (name.Contains("Sans") || name.Contains("Gothic") ? 0 : 500);
    }

    private void ReadLetters(FileStream file, long table)
    {
        var ways = Bytes(file, table + 4, U16(Bytes(file, table, 4), 2) * 8);
        for (var i = 0; i < ways.Length; i += 8)
        {
            if (U16(ways, i) is not (0 or 3)) continue; // not by Unicode
            var at = table + U32(ways, i + 4);
            // Sixteen bytes reach both the length at 2 that format 4 needs and the group count at
            // 12 that format 12 needs. Other formats are passed over, and several maps add up.
            var head = Bytes(file, at, 16);
            if (U16(head, 0) == 4) ReadShort(Bytes(file, at, U16(head, 2)));
            else if (U16(head, 0) == 12) ReadLong(Bytes(file, at + 16, (int)U32(head, 12) * 12));
        }
    }

    private void ReadShort(byte[] map)
    {
        // This is twice the number of segments, so it is also the size in bytes of each list. With
        // two segments it is 4: the ends lie at 14 and 16, the starts, after two bytes of padding,
        // at 20 and 22.
        int size = U16(map, 6);
        for (var i = 0; i < size; i += 2) Mark(U16(map, 16 + size + i), U16(map, 14 + i));
    }

    private void ReadLong(byte[] groups)
    {
        for (var i = 0; i < groups.Length; i += 12) Mark(U32(groups, i), U32(groups, i + 4));
    }

    private void Mark(long first, long last)
    {
        if (first == 0xFFFF) return; // closes the list
        // A range from 0x20 to 0x17F flags pages 0 and 1. One beyond Unicode runs off the array,
        // and Read gives up the font.
        for (var page = first >> 8; page <= last >> 8; page++) _hasLettersOn[page] = true;
    }

    /// <summary>
    /// Offsets count from the start of the file, even for a face in a collection; 0 means that the
    /// table is absent.
    /// </summary>
    private static long Find(byte[] directory, string tag)
    {
        for (var i = 0; i < directory.Length; i += 16)
            if (U32(directory, i) == Tag(tag)) return U32(directory, i + 8);
        return 0;
    }

    private static byte[] Bytes(FileStream file, long at, int count)
    {
        // Checked before the array is made, so a broken count can't ask for more memory than the
        // file has bytes.
        if (count < 0 || at + count > file.Length) throw new EndOfStreamException();
        var bytes = new byte[count];
        file.Position = at;
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>
    /// Packs four letters in the order U32 reads them, so that tags compare as numbers: "cmap" is
    /// 0x636D6170.
    /// </summary>
    private static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);
    private static uint U32(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(at));
    private static ushort U16(byte[] bytes, int at) => BinaryPrimitives.ReadUInt16BigEndian(bytes.AsSpan(at));
}
