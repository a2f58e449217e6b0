using System.Xml;

namespace MAVRO.Engine.Authoring;

/// <summary>An element of a content file, with the line to name when something is wrong with it.</summary>
public sealed class ContentNode(string name, string file, int line)
{
    private static readonly XmlReaderSettings _settings = new() { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true, IgnoreWhitespace = true };

    public string Name { get; } = name;
    public string File { get; } = file;
    public int Line { get; } = line;
    public List<(string Name, string Text, int Line)> Fields { get; } = [];
    public List<ContentNode> Children { get; } = [];
    public string Text { get; set; } = "";

    /// <summary>Somebody has looked for fields that are missing.</summary>
    internal bool IsFilled { get; set; }

    public string? this[string field] => Fields.Find(f => f.Name == field).Text;

    public static ContentNode Read(string file, string text)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), _settings);
            var place = (IXmlLineInfo)reader;
            var open = new Stack<ContentNode>([new ContentNode("", file, 1)]);
            while (reader.Read())
            {
                if (reader.NodeType == XmlNodeType.EndElement) open.Pop();
                if (reader.NodeType is XmlNodeType.Text or XmlNodeType.CDATA) open.Peek().Text += reader.Value;
                if (reader.NodeType != XmlNodeType.Element) continue;

                var node = new ContentNode(reader.Name, file, place.LineNumber);
                open.Peek().Children.Add(node);
                if (!reader.IsEmptyElement) open.Push(node);
                while (reader.MoveToNextAttribute()) node.Fields.Add((reader.Name, reader.Value, place.LineNumber));
            }
            return open.Peek().Children[0];
        }
        catch (XmlException e)
        {
            throw new Mistake(e.Message.Split(" Line ")[0], file, e.LineNumber);
        }
    }

    /// <summary>To throw when this element can't be meant as it is.</summary>
    public Mistake Mistake(string advice) => new(advice, File, Line);
}

/// <summary>Tells an author what to type instead.</summary>
public sealed class Mistake(string advice, string file = "", int line = 0) : Exception(advice)
{
    public string File => file;
    public int Line => line;
}

/// <summary>All mistakes found while loading something, one a line: file, line, advice.</summary>
public sealed class ContentException(IEnumerable<string> mistakes) : Exception(string.Join('\n', mistakes));
