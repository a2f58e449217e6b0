namespace MAVRO.Engine.Device;

/// <summary>What the player copied. Without a window it is one of its own, so that no test touches the real one.</summary>
public sealed class Clipboard : StagePart
{
    private string _own = "";

    public string Text
    {
        get => System?.Read() ?? _own;
        set
        {
            _own = value;
            System?.Write(value);
        }
    }

    internal (Func<string?> Read, Action<string> Write)? System { get; set; }

    protected internal override void Attach(Stage stage) { }
}
