using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI.Controls;

/// <summary>Shows the chosen one of several texts, and all of them when clicked.</summary>
public sealed class DropdownList : Component, IPointerClick
{
    private readonly List<DropdownRow> _rows = [];

    [Authored] private List<string> _options = [];
    [Authored] private int _value;

    private PointerList _pointers = null!;
    private SceneObject? _home;

    /// <summary>The player has chosen another one.</summary>
    [Authored] public event Action<int>? ValueChanged;

    /// <summary>Shows the chosen text.</summary>
    [Authored] public Label Caption { get; set; }

    /// <summary>The list that opens. While open it lies over everything else on the canvas.</summary>
    [Authored] public Rect List { get; set; }

    /// <summary>The model of its rows, one of them. It stays hidden.</summary>
    [Authored] public DropdownRow Row { get; set; }

    public IReadOnlyList<string> Options => _options;
    public bool IsOpen => _home != null;

    /// <summary>The index of the chosen one. Setting it tells nobody.</summary>
    public int Value
    {
        get => _value;
        set
        {
            _value = Math.Clamp(value, 0, Math.Max(_options.Count - 1, 0));
            Caption.Text = _value < _options.Count ? _options[_value] : "";
        }
    }

    /// <summary>Puts others in their place. The value stays if there are enough of them.</summary>
    public void SetOptions(IEnumerable<string> options)
    {
        _options = [.. options];
        Value = _value;
        if (IsOpen) Fill();
    }

    public void OnPointerClick(PointerData pointer)
    {
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        if (IsOpen || _options.Count == 0) return;
        _home = List.SceneObject.Parent;
        if (Canvas.Of(SceneObject) is { } canvas) List.SceneObject.SetParent(canvas.SceneObject);
        List.SceneObject.Active = true;
        Fill();
    }

    public void Close()
    {
        if (!IsOpen) return;
        List.SceneObject.Active = false;
        if (_home.IsAlive()) List.SceneObject.SetParent(_home);
        _home = null;
    }

    internal void Choose(int index)
    {
        Close();
        if (index == _value) return;
        Value = index;
        ValueChanged.Raise(index);
    }

    protected internal override void OnEnabled()
    {
        _pointers = Stage.Current.Part<PointerList>();
        List.SceneObject.Active = Row.SceneObject.Active = false;
        Value = _value;
    }

    protected internal override void OnDisabled() => Close();

    protected internal override void OnDestroyed()
    {
        if (List.IsAlive()) List.SceneObject.Destroy(); // it may stand elsewhere
    }

    protected internal override void OnUpdate()
    {
        if (!IsOpen || !_pointers.PrimaryWentDown) return;
        var (at, camera) = (_pointers.Primary.Position, _pointers.Primary.PressCamera);
        if (!CanvasList.Covers(List, at, camera) && !CanvasList.Covers((Rect)Transform, at, camera)) Close();
    }

    private void Fill()
    {
        while (_rows.Count < _options.Count) _rows.Add(Row.Copy(Row.SceneObject.Parent));
        for (var i = 0; i < _rows.Count; i++)
        {
            _rows[i].SceneObject.Active = i < _options.Count;
            if (i < _options.Count) _rows[i].Show(this, i, _options[i], i == _value);
        }
    }
}
