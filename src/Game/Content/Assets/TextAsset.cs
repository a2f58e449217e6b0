using System.Text;

namespace MAVRO.Content.Assets;

/// <summary>A file read as bytes, or as the text that they are.</summary>
public sealed class TextAsset(string name, byte[] bytes) : DataAsset
{
    public override string Name { get; set; } = name;
    public byte[] Bytes { get; } = bytes;
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}
