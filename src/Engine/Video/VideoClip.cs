using MAVRO.Engine.Sound;
using SkiaSharp;

namespace MAVRO.Engine.Video;

/// <summary>A short film for a screen: an animated WebP picture whose file ends in <c>.film</c>. A sound of the same name beside it goes with it.</summary>
public sealed class VideoClip : DataAsset
{
    private readonly byte[] _bytes;
    private readonly float[] _ends;
    private Func<AudioClip?>? _findSound;

    private VideoClip(byte[] bytes, SKSizeI size, float[] ends)
    {
        _bytes = bytes;
        Width = size.Width;
        Height = size.Height;
        _ends = ends;
    }

    public int Width { get; }
    public int Height { get; }
    public int Frames => _ends.Length;

    /// <summary>In seconds.</summary>
    public float Length => _ends[^1];
    public AudioClip? Sound => _findSound?.Invoke();

    /// <summary>Lets content name films, as in <c>films/juno.film</c>.</summary>
    public static void Join(ContentLibrary content) => content.Importers[".film"] = (id, bytes) =>
    {
        var sound = Path.ChangeExtension(id, ".ogg");
        return Read(id, bytes, () => content.Find<AudioClip>(sound));
    };

    /// <exception cref="InvalidDataException">These bytes are no film.</exception>
    public static VideoClip Read(string name, byte[] bytes, Func<AudioClip?>? findSound = null)
    {
        using var codec = Open(bytes) ?? throw new InvalidDataException($"{name} is no film");
        if ((long)codec.Info.Width * codec.Info.Height > 4096 * 4096) throw new InvalidDataException($"{name} is too large a film");
        var ends = new float[Math.Max(codec.FrameCount, 1)];
        var end = 0f;
        for (var i = 0; i < ends.Length; i++) ends[i] = end += codec.GetFrameInfo(i, out var frame) ? Math.Max(frame.Duration, 10) / 1000f : 0.1f;
        return new(bytes, codec.Info.Size, ends) { Name = name, _findSound = findSound };
    }

    internal SKCodec Open() => Open(_bytes)!;
    internal float GetStart(int frame) => frame == 0 ? 0 : _ends[frame - 1];

    internal int FindFrame(float seconds)
    {
        var found = Array.BinarySearch(_ends, seconds);
        return Math.Min(found < 0 ? ~found : found + 1, Frames - 1);
    }

    private static SKCodec? Open(byte[] bytes) => SKCodec.Create(new SKMemoryStream(bytes));
}
