using System.Globalization;
using System.Text;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>One line to type into. It takes letters from a click on it until a click elsewhere, Enter or Escape.</summary>
public sealed class TextField : Component, IPointerClick
{
    private const float BlinkSeconds = 0.5f;

    [Authored] private string _text = "";

    private InputEvents _input = null!;
    private PointerList _pointers = null!;
    private double _lastChange;
    private int _cursor;

    [Authored] public event Action<string>? ValueChanged;

    /// <summary>Enter was pressed.</summary>
    [Authored] public event Action<string>? Submitted;

    /// <summary>Shows the text, exactly as typed. It should be aligned to the left.</summary>
    [Authored] public Label Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    [Authored] public SceneObject? Hint { get; set; }

    /// <summary>A thin rectangle in that of the label, shown while typing.</summary>
    [Authored] public Rect? Cursor { get; set; }

    /// <summary>0: any length.</summary>
    [Authored] public int MaxLength { get; set; }

    public bool IsTyping { get; private set; }

    public string Text
    {
        get => _text;
        set
        {
            value = Clean(value);
            if (value == _text) return;
            _text = value;
            _cursor = Math.Min(_cursor, value.Length);
            Show();
            ValueChanged.Raise(value);
        }
    }

    public void OnPointerClick(PointerData pointer)
    {
        StartTyping();
        if (CanvasList.FindPoint(Label.Rect, pointer.Position, pointer.PressCamera) is { } point) _cursor = Label.FindCursor(point.X);
        Show();
    }

    public void StartTyping()
    {
        if (IsTyping) return;
        (IsTyping, _input.IsTyping, _cursor) = (true, true, _text.Length);
        Show();
    }

    public void StopTyping()
    {
        if (!IsTyping) return;
        (IsTyping, _input.IsTyping) = (false, false);
        Show();
    }

    protected internal override void OnEnabled()
    {
        (_input, _pointers) = (Stage.Current.Part<InputEvents>(), Stage.Current.Part<PointerList>());
        Label.IsLiteral = true;
        Show();
    }

    protected internal override void OnDisabled() => StopTyping();

    protected internal override void OnUpdate()
    {
        if (!IsTyping) return;
        if (_pointers.PrimaryWentDown && !CanvasList.Covers((Rect)Transform, _pointers.Primary.Position, _pointers.Primary.PressCamera))
        {
            StopTyping();
            return;
        }
        if (_input.Text.Length > 0) Insert(_input.Text);
        for (var i = 0; i < _input.Keys.Count && IsTyping; i++)
            if (_input.Keys[i].IsDown) Press(_input.Keys[i].Key);
        if (Cursor.IsAlive()) Cursor.SceneObject.Active = IsTyping && (Stage.Current.Clock.UnscaledTime - _lastChange) % (2 * BlinkSeconds) < BlinkSeconds;
    }

    private void Insert(string typed)
    {
        typed = Clean(typed);
        if (MaxLength > 0) typed = Shorten(typed, MaxLength - _text.Length);
        if (typed == "") return;
        var at = _cursor;
        _cursor += typed.Length;
        Text = _text.Insert(at, typed);
    }

    private void Press(Key key)
    {
        switch (key)
        {
            case Key.Left: _cursor = Before(_cursor); break;
            case Key.Right: _cursor = After(_cursor); break;
            case Key.Home: _cursor = 0; break;
            case Key.End: _cursor = _text.Length; break;
            case Key.Backspace: Delete(Before(_cursor), _cursor); break;
            case Key.Delete: Delete(_cursor, After(_cursor)); break;
            case Key.Back: StopTyping(); break;
            case Key.Enter:
                StopTyping();
                Submitted.Raise(_text);
                break;
        }
        Show();
    }

    private void Delete(int from, int to)
    {
        _cursor = from;
        Text = _text.Remove(from, to - from);
    }

    /// <summary>What the player sees as one letter may be several characters.</summary>
    private int After(int index) => index >= _text.Length ? index : index + StringInfo.GetNextTextElementLength(_text, index);

    private int Before(int index)
    {
        var before = 0;
        for (var next = 0; next < index; next = After(next)) before = next;
        return before;
    }

    private void Show()
    {
        _lastChange = Stage.Current.Clock.UnscaledTime;
        Label.Text = _text;
        if (Hint.IsAlive()) Hint.Active = _text == "" && !IsTyping;
        if (!Cursor.IsAlive()) return;
        Cursor.SceneObject.Active = IsTyping;
        Cursor.LocalPosition = Cursor.LocalPosition with { X = Label.GetCursor(_cursor) };
        Reveal();
    }

    /// <summary>A text that is longer than the field moves with the cursor. The label stands in the visible part.</summary>
    private void Reveal()
    {
        if (Label.SceneObject.Parent?.Transform is not Rect room) return;
        var (label, cursor) = (Label.Rect, Label.GetCursor(_cursor));
        var shift = label.AnchoredPosition;
        var right = label.LocalPosition.X - shift.X + cursor - room.Area.Max.X;
        shift.X = right > 0 ? -right : 0;
        label.AnchoredPosition = shift;
    }

    /// <summary>A field has one line.</summary>
    private static string Clean(string text)
    {
        foreach (var c in text)
            if (char.IsControl(c)) return new StringBuilder(text.Length).Append([.. text.Where(c => !char.IsControl(c))]).ToString();
        return text;
    }

    private static string Shorten(string text, int length)
    {
        if (text.Length <= length) return text;
        var end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) <= length) end += StringInfo.GetNextTextElementLength(text, end);
        return text[..end];
    }
}
