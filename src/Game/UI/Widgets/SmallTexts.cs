/*
 * Copies one label's text to another, fills a main and a smaller label from a pair of texts, and
 * measures the distance between two integers.
 */
using MAVRO.Engine.Text;

namespace MAVRO.UI.Widgets;

/// <summary>Says what another label says.</summary>
public sealed class CopyTextWidget : Component
{
    [Authored] private Label? _referenceText;
    [Authored] private bool _dynamic;

    private Label? _myText;

    protected override void OnStarted()
    {
        _myText = SceneObject.Get<Label>();
        // Without a living reference at the start the component turns itself off, which also ends
        // its updates.
        if (_referenceText.IsAlive()) Copy();
        else Enabled = false;
    }

    protected override void OnUpdate()
    {
        if (_dynamic) Copy();
    }

    private void Copy()
    {
        // Both labels are checked at each copy, since either may be destroyed between two frames.
        if (_myText.IsAlive() && _referenceText.IsAlive()) _myText.Text = _referenceText.Text;
    }
}

public sealed class DescriptionTextPair
{
    public string MainText { get; set; } = "";
    public string SubText { get; set; } = "";
}

/// <summary>A text with a smaller one below it, if there is more to say.</summary>
public sealed class DescriptionTextPairContainer : Component
{
    [Authored] private Label _mainText, _subText;

    public void SetTexts(DescriptionTextPair pair)
    {
        _mainText.Text = pair.MainText;
        if (string.IsNullOrEmpty(pair.SubText)) _subText.SceneObject.Active = false;
        else _subText.Text = pair.SubText;
    }
}

public readonly struct IntInterval(int start, int end)
{
    public int Start => start;
    public int End => end;

    /// <summary>
    /// The end itself is not counted: 3 to 7 gives 4.
    /// </summary>
    public int GetLength() => end - start;
}
