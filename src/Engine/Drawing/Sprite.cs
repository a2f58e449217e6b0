using System.Globalization;
using System.Numerics;
using System.Text;

namespace MAVRO.Engine.Drawing;

/// <summary>A picture for flat things: it knows how it may be stretched. A file <c>slices.txt</c> beside the pictures of a folder says so; what it doesn't list is stretched as a whole.</summary>
public sealed class Sprite : Texture
{
    /// <param name="picture">Its pixels are shared, not copied.</param>
    public Sprite(Texture picture) : base(picture.Width, picture.Height, picture.Format)
    {
        Name = picture.Name;
        Source = picture.Source;
        Smooth = picture.Smooth;
        Repeat = picture.Repeat;
        if (picture.IsRead || Source == null) Pixels = picture.Pixels;
    }

    /// <summary>Left, bottom, right and top, in pixels: these edges keep their size, the middle grows.</summary>
    public Vector4 Border { get; set; }

    /// <summary>Left, bottom, right and top, in pixels: this much lies outside the box of what it shows, like a shadow.</summary>
    public Vector4 Outside { get; set; }

    /// <summary>The middle parts are repeated, not stretched.</summary>
    public bool IsTiled { get; set; }

    /// <summary>Whether the UI may copy it to a texture that it shares with others: what belongs to the game stays, what was fetched goes again.</summary>
    internal bool MayBePacked { get; private init; }

    /// <summary>Whether it was: its own pixels are needed no more.</summary>
    internal bool IsPacked { get; set; }

    public override bool IsAtHand => IsPacked || base.IsAtHand;

    internal static Sprite Read(ContentLibrary content, string id, byte[] bytes)
    {
        var sprite = new Sprite(PictureFile.ReadLater(content, id, bytes)) { MayBePacked = true, Mipmaps = true };
        if (content.IsStrict) _ = sprite.Pixels;
        var (folder, name) = (Path.GetDirectoryName(id)!.Replace('\\', '/'), Path.GetFileNameWithoutExtension(id));
        if (!content.Has($"{folder}/slices.txt")) return sprite;
        foreach (var line in Encoding.UTF8.GetString(content.GetBytes($"{folder}/slices.txt")).EnumerateLines())
        {
            if (!line.StartsWith(name) || line.Length == name.Length || line[name.Length] != ' ') continue;
            var parts = line.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length < 9) throw new InvalidDataException($"{folder}/slices.txt: {name} needs eight numbers");
            sprite.Border = Edges(parts, 1);
            sprite.Outside = Edges(parts, 5);
            sprite.IsTiled = parts is [.., "tiled"];
        }
        return sprite;
    }

    /// <summary>The file counts left, top, right, bottom.</summary>
    private static Vector4 Edges(string[] parts, int first)
    {
        float Number(int i) => float.Parse(parts[first + i], CultureInfo.InvariantCulture);
        return new(Number(0), Number(3), Number(2), Number(1));
    }
}
