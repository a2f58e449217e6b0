using System.Numerics;
using System.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Text;

/// <summary>A text in a rectangle. It can be set every frame from characters that are no string: then nothing is allocated.</summary>
public sealed partial class Label : Graphic
{
    private const string AnyNumber = "x0123456789012345";

    [Authored] private string _text = "";
    [Authored] private float _size = 42, _maxSize;

    private char[] _characters = [];
    private int _length = -1;
    private Fonts? _fonts;
    private TextLayout? _layout;
    private int _fontsVersion = -1;
    private bool _isUnread = true;
    private Vector2 _measured = new(-1);
    private float _measuredWidth;

    /// <summary>With line feeds, and with markup for colours and links unless it <see cref="IsLiteral"/>.</summary>
    public string Text
    {
        get
        {
            if (_length >= 0) (_text, _length) = (new(_characters, 0, _length), -1);
            return _text;
        }
        set
        {
            value ??= "";
            if (IsShowing(value)) return;
            (_text, _length) = (value, -1);
            Reread();
        }
    }

    /// <summary>None: the default one of <see cref="Fonts"/>.</summary>
    [Authored] public Font? Font { get; set => Change(ref field, value); }

    /// <summary>Outline and shadow. None: plain letters.</summary>
    [Authored] public LetterStyle? Style { get; set => Change(ref field, value); }

    /// <summary>Leaves the outline and the shadow away, for a while: clips can switch it, not the style.</summary>
    [Authored] public bool IsPlain { get; set => Change(ref field, value); }

    /// <summary>The height of an em. While <see cref="AutoSize"/> is on, the one that was found.</summary>
    public float Size { get => _size; set => Change(ref _size, value); }

    /// <summary>Takes the largest size between the two below at which the text fits: on one line while that is hardly smaller, else wrapped.</summary>
    [Authored] public bool AutoSize { get; set => Change(ref field, value); }
    [Authored] public float MinSize { get; set => Change(ref field, value); } = 12;

    /// <summary>Left out in content: the authored <see cref="Size"/>.</summary>
    public float MaxSize
    {
        get => _maxSize > 0 ? _maxSize : _maxSize = _size;
        set => Change(ref _maxSize, value);
    }

    [Authored] public TextAlign Align { get; set => Change(ref field, value); } = TextAlign.Center;
    [Authored] public TextPlace Place { get; set => Change(ref field, value); } = TextPlace.Middle;
    [Authored] public TextOverflow Overflow { get; set => Change(ref field, value); }
    [Authored] public bool Wrap { get; set => Change(ref field, value); }
    [Authored] public float LineSpacing { get; set => Change(ref field, value); } = 1;

    /// <summary>Shows markup as it is written: for names and texts of other players.</summary>
    [Authored] public bool IsLiteral { get; set => Change(ref field, value); }

    /// <summary>For texts that appear letter by letter. Below zero: all.</summary>
    [Authored] public int VisibleCharacters { get; set => Change(ref field, value); } = -1;

    private TextFormat Format => new(AutoSize ? MaxSize : Size)
    {
        LeastSize = AutoSize ? MinSize : 0,
        Align = Align,
        Place = Place,
        Overflow = Overflow,
        Wrap = Wrap,
        LineSpacing = LineSpacing,
    };

    /// <summary>Shows what a builder holds now, without making a string of it.</summary>
    public void SetText(StringBuilder text)
    {
        if (_length == text.Length && text.Equals(_characters.AsSpan(0, _length))) return;
        Reserve(text.Length);
        text.CopyTo(0, _characters, text.Length);
        Reread();
    }

    public void SetText(ReadOnlySpan<char> text)
    {
        if (IsShowing(text)) return;
        Reserve(text.Length);
        text.CopyTo(_characters);
        Reread();
    }

    /// <summary>Finds the automatic size at once, also while the object is inactive. It stays when <see cref="AutoSize"/> is switched off.</summary>
    public void FitNow()
    {
        if (AutoSize) Arrange();
    }

    /// <summary>Makes room for a text that it may show later, and the pictures of its letters.</summary>
    public void Expect(string text)
    {
        _fonts ??= Stage.Current.Part<Fonts>();
        _layout ??= new(_fonts);
        _layout.Read(text, Font, IsLiteral);
        _layout.Arrange(new(Size), Vector2.Zero, Vector2.Zero);
        foreach (ref readonly var letter in _layout.Letters) _fonts.Atlas.Get(letter.Font, letter.Glyph);
        Shape.Expect(text.Length * 3); // shadow, outline and letter
        if (_characters.Length < text.Length) Array.Resize(ref _characters, text.Length);
        Reread();
    }

    public override float GetPreferredSize(int axis)
    {
        var layout = Read();
        var width = Wrap && axis == 1 ? Rect.Width : float.PositiveInfinity;
        if (_measured.X >= 0 && _measuredWidth == width) return _measured[axis];
        _measured = layout.Measure(Format, width);
        _measuredWidth = width;
        return _measured[axis];
    }

    /// <summary>Letters may have moved on their texture, or come from another font now.</summary>
    protected override int Edition => (_fonts ??= Stage.Current.Part<Fonts>()).Version;

    protected internal override void OnFieldsChanged() => Reread();

    /// <summary>Its own text, and any number that may come to be counted in it.</summary>
    internal override void Anticipate()
    {
        Expect(AnyNumber);
        Expect(Text);
    }

    private bool IsShowing(ReadOnlySpan<char> text) => text.SequenceEqual(_length >= 0 ? _characters.AsSpan(0, _length) : _text);

    private void Reserve(int length)
    {
        if (_characters.Length < length) _characters = new char[Math.Max(length, 16)];
        _length = length;
    }

    private void Reread()
    {
        _isUnread = true;
        MarkDirty();
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Reread();
    }

    private TextLayout Read()
    {
        _fonts ??= Stage.Current.Part<Fonts>();
        _layout ??= new(_fonts);
        if (!_isUnread && _fontsVersion == _fonts.Version) return _layout;
        (_isUnread, _fontsVersion, _measured) = (false, _fonts.Version, new(-1));
        _layout.Read(_length >= 0 ? _characters.AsSpan(0, _length) : _text, Font, IsLiteral);
        return _layout;
    }

    private TextLayout Arrange()
    {
        var layout = Read();
        layout.Arrange(Format, Rect.Area.Min, Rect.Area.Max);
        if (AutoSize) _size = layout.Size;
        return layout;
    }
}
