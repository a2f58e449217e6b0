using System.Numerics;
using MAVRO.Engine.Text;

namespace MAVRO.Engine.Tests.Text;

public sealed class TextLayoutTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly Fonts _fonts;
    private readonly TextLayout _layout;

    public TextLayoutTests()
    {
        _fonts = _stage.Part<Fonts>();
        _fonts.Default = Load("RunnerText");
        _layout = new(_fonts);
        foreach (var letter in "走れ、「右」へאבגד") _fonts.Default.SetBlank(letter, 1); // whatever is installed here
    }

    public static Font Load(string name) => Font.Read(name, File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf")));

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("one two three", 90, "one two|three")]
    [InlineData("one  \ntwo", 900, "one|two")]
    [InlineData("Höchstpunktzahlen-Podest", 240, "Höchstpunktzahlen-|Podest")]
    [InlineData("5 -3", 30, "5|-3")]
    [InlineData("10\u202f000 Münzen", 80, "10\u202f000|Münzen")]
    [InlineData("incomprehensible", 80, "incompr|ehensibl|e")]
    [InlineData("走れ、「右」へ", 60, "走れ、|「右」|へ")]
    [InlineData("右のコイン12個を走る", 84, "右の|コイン|12個を|走る")]
    [InlineData("", 40, "")]
    public void Breaks_lines_where_a_reader_expects_it(string text, float width, string expected)
    {
        _layout.Read(text, null);
        _layout.Arrange(new TextFormat(20) { Wrap = true }, Vector2.Zero, new(width, 500));

        Assert.Equal(expected, Shown(text));
    }

    [Theory]
    [InlineData(TextOverflow.Spill, "Wolkenkratzer Zwei")]
    [InlineData(TextOverflow.Cut, "Wolken")]
    [InlineData(TextOverflow.Dots, "Wolke...")]
    public void Ends_a_long_text_as_asked(TextOverflow overflow, string expected)
    {
        const string name = "Wolkenkratzer Zwei";
        _layout.Read(name, null);
        _layout.Arrange(new TextFormat(20) { Overflow = overflow }, Vector2.Zero, new(80, 30));

        var letters = _layout.Letters;
        Assert.Equal(expected.Length, letters.Length);
        if (overflow != TextOverflow.Spill) Assert.InRange(letters[^1].Pen.X + letters[^1].Width, 60, 80.1f);
    }

    [Theory]
    [InlineData("RUN", 40, 1)]
    [InlineData("Losgelaufen, ja", 36, 1)]                     // hardly smaller on one line
    [InlineData("Sammle alle Briefmarken", 40, 2)]         // two even lines
    [InlineData("Überraschungskistenschlüsselbund", 13, 1)] // never broken within a word
    public void Finds_the_largest_size_that_fits(string text, float expected, int lines)
    {
        _layout.Read(text, null);
        _layout.Arrange(new TextFormat(40) { LeastSize = 5, Wrap = true, Align = TextAlign.Center }, Vector2.Zero, new(260, 110));

        Assert.Equal(lines, Shown(text).Split('|').Length);
        Assert.InRange(_layout.Size, expected - 3, expected + 3);
        foreach (var letter in _layout.Letters) Assert.InRange(letter.Pen.X, 0, 260);
    }

    [Fact]
    public void Centres_capitals_in_the_rectangle()
    {
        _layout.Read("H", null);
        _layout.Arrange(new TextFormat(100) { Align = TextAlign.Center, Place = TextPlace.Middle }, new(-50, -200), new(150, 0));

        var letter = Assert.Single(_layout.Letters.ToArray());
        Assert.Equal(50, letter.Pen.X + letter.Width / 2, 0.01);
        Assert.Equal(-100, letter.Pen.Y + _fonts.Default!.CapHeight * 100 / 2, 0.01);
    }

    [Fact]
    public void Reads_markup_and_leaves_the_rest_alone()
    {
        const string text = "a<color=#FF0000>b<color=#00FF0080>c</color>d</color> <3 <link=https://example.org/x?a=1>e</link><b>";
        var own = new Color(0, 0, 1, 0.5f);

        _layout.Read(text, null);
        var markup = _layout.Markup;

        Assert.Equal("abcd <3 e<b>", markup.Plain.ToString());
        Assert.Equal([own, new(1, 0, 0, 0.5f), new(0, 1, 0, 128 / 255f / 2), new(1, 0, 0, 0.5f)], Enumerable.Range(0, 4).Select(i => markup.ColorAt(i, own)));
        Assert.Equal((0, -1), (markup.LinkAt(8), markup.LinkAt(9)));
        Assert.Equal(["https://example.org/x?a=1"], markup.Links);

        _layout.Read(text, null, isLiteral: true);
        Assert.Equal(text, markup.Plain.ToString());

        _layout.Read("<color=#FF0000>" + Markup.Escape("<link=x>Eve</link>") + "</color>", null);
        Assert.Empty(markup.Links);
        Assert.Equal("<link=x>Eve</link>", markup.Plain.ToString().Replace("\u2060", ""));
    }

    [Fact]
    public void Borrows_letters_from_the_fallbacks_in_their_order()
    {
        var (text, display) = (_fonts.Default!, Load("RunnerDisplay"));
        var heard = 0;
        _fonts.Changed += () => heard++;
        text.SetBlank('\u00ff', 0.5f);

        _fonts.AddFallback(display);
        display.SetBlank('\ue000', 0.25f); // a letter of its own
        _layout.Read("a\ue000\u00ff", null);
        _layout.Arrange(new TextFormat(100), Vector2.Zero, Vector2.Zero);

        Assert.Equal([text, display, text], _layout.Letters.ToArray().Select(letter => letter.Font));
        Assert.Equal([25, 50], _layout.Letters.ToArray()[1..].Select(letter => letter.Width));
        Assert.True(_layout.Letters[1].IsBlank);
        _fonts.RemoveFallback(display);
        Assert.Equal(2, heard);
    }

    [Theory]
    [InlineData("ab אבג cd", "ab גבא cd")]
    [InlineData("ab אב 12 גד", "ab דג 12 בא")]
    [InlineData("אב cd", "cd בא")]
    public void Sets_names_that_read_from_right_to_left(string text, string seen)
    {
        _layout.Read(text, null);
        _layout.Arrange(new TextFormat(20), Vector2.Zero, new(500, 30));

        Assert.Equal(seen, string.Concat(_layout.Letters.ToArray().OrderBy(letter => letter.Pen.X).Select(letter => text[letter.Character])));
    }

    /// <summary>What stands on each line.</summary>
    private string Shown(string text)
    {
        var lines = new List<string>();
        var y = float.NaN;
        foreach (var letter in _layout.Letters)
        {
            if (letter.Pen.Y != y) lines.Add("");
            y = letter.Pen.Y;
            lines[^1] += text[letter.Character];
        }
        return string.Join('|', lines.Select(line => line.TrimEnd()));
    }
}
