/*
 * Puts up a question on a canvas of its own: a shade over the screen, and on it a column that
 * takes labels and buttons in the order they are added. The constructor lays out title and text;
 * the caller then adds the buttons, whose order matters because the keys reach them by index.
 * Pointer and keys both end in a button's click, which runs the caller's action. The card stays up
 * until Close destroys the canvas, which also turns IsOpen false.
 */
using MAVRO.Engine;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Platform.Overlay;

/// <summary>A card with a text and buttons, above a dimmed screen. It looks like the system, not like the game.</summary>
public sealed class LocalCard : IOverlay
{
    private const int AboveAll = 1_000_000;

    private static readonly Color _ink = Hex("#241A45"), _paper = Hex("#FFF8EA"), _well = Hex("#F3E6D8"), _accent = Hex("#1F6F93");

    private static readonly Sprite _round = MakeRound(36);

    private readonly SceneObject _canvas;
    private readonly Rect _column;
    private readonly List<Button> _buttons = [];
    /// <summary>
    /// Null until an arrow key is used. Until then Enter falls back to the first button, while
    /// Space does nothing.
    /// </summary>
    private int? _chosen;

    public LocalCard(string title, string text)
    {
        var canvas = Rect.Make("Local service", Stage.Current.Root);
        _canvas = canvas.SceneObject;
        _canvas.Add<Canvas>().Order = AboveAll;
        var shade = Rect.Make("Shade", _canvas);
        shade.SceneObject.Add<Image>().Color = _ink with { A = 0.8f }; // takes every pointer

        _column = Rect.Make("Card", _canvas);
        (_column.Anchors, _column.SizeDelta) = (Anchors.Center, new(900, 0));
        Paint(_column, _paper);
        var column = _column.SceneObject.Add<Column>();
        (column.Gap, column.Padding, column.Stretch) = (30, new(48), true);
        _column.SceneObject.Add<FitContent>();

        Title = AddLabel(title, 60);
        Text = AddLabel(text, 40);
    }

    public Label Title { get; }
    public Label Text { get; }
    public bool IsOpen => _canvas.IsAlive();

    public Label AddLabel(string text, float size)
    {
        var label = Rect.Make("Text", _column.SceneObject).SceneObject.Add<Label>();
        label.Text = text;
        label.Size = size;
        label.Color = _ink;
        label.Wrap = true;
        label.IsLiteral = true;
        label.TakesPointer = false;
        return label;
    }

    /// <summary>
    /// Pressing a button does not close the card, so the action has to call Close if it should. The
    /// button that declines belongs last, where the back key finds it.
    /// </summary>
    public void AddButton(string text, bool isMain, Action pressed)
    {
        var rect = Rect.Make(text, _column.SceneObject);
        (rect.Anchors, rect.SizeDelta) = (Anchors.Center, new(0, 120));
        var button = rect.SceneObject.Add<Button>();
        button.Face = Paint(rect, _well);
        button.OnClick += pressed;
        _buttons.Add(button);

        // Must stay the first child of the button, because SetButton and Mark look it up as
        // Children[0].
        var label = Rect.Make("Text", rect.SceneObject).SceneObject.Add<Label>();
        label.Text = text;
        label.Size = 48;
        label.MinSize = 24;
        label.AutoSize = true;
        label.TakesPointer = false;
        label.Rect.SetOffsets(new(24, 0), new(-24, 0));
        // Has to follow both Face and the label, since it colours the two together.
        Mark(button, isMain);
    }

    public void SetButton(int index, string text) => _buttons[index].SceneObject.Children[0].Get<Label>()!.Text = text;

    /// <summary>Presses a button, as a finger would.</summary>
    public void Press(int index) => _buttons[index].Click();

    /// <summary>Arrows choose a button, and enter presses it, or the first. The back key presses what stands last.</summary>
    public void Press(Key key)
    {
        if (_buttons.Count == 0) return;
        switch (key)
        {
            case Key.Up or Key.Left: Choose(Math.Max((_chosen ?? 0) - 1, 0)); break;
            // Without a choice the count starts at 0, so with three buttons the first Down lands
            // on index 1, and with a single one it stays at 0. The ends do not wrap around.
            case Key.Down or Key.Right: Choose(Math.Min((_chosen ?? 0) + 1, _buttons.Count - 1)); break;
            case Key.Space when _chosen == null: break; // still on its way from the run
            case Key.Enter or Key.Space: _buttons[_chosen ?? 0].Click(); break;
            case Key.Back: _buttons[^1].Click(); break;
        }
    }

    public void Close() => _canvas.Destroy();

    private void Choose(int index)
    {
        _chosen = index;
        // Repaints them all, so the accent leaves the main button once another is chosen.
        for (var i = 0; i < _buttons.Count; i++) Mark(_buttons[i], i == index);
    }

    private static void Mark(Button button, bool isMain)
    {
        var label = button.SceneObject.Children[0].Get<Label>()!;
        (button.Face!.Color, label.Color) = isMain ? (_accent, _paper) : (_well, _ink);
    }

    private static Image Paint(Rect rect, Color color)
    {
        var image = rect.SceneObject.Add<Image>();
        (image.Sprite, image.Color) = (_round, color);
        return image;
    }

    /// <summary>White, with round corners that keep their size.</summary>
    private static Sprite MakeRound(int radius)
    {
        var texture = new Texture(radius * 2, radius * 2);
        for (var i = 0; i < radius * radius * 4; i++)
        {
            // Measured from the middle of the pixel to the middle of the texture. With radius 36,
            // pixel 0 gives x = y = -35.5, a distance of about 50.2, and so alpha 0.
            var (x, y) = (i % (radius * 2) + 0.5f - radius, i / (radius * 2) + 0.5f - radius);
            // The added half spreads the edge over about one pixel, which keeps the curve smooth.
            var alpha = (byte)(Math.Clamp(radius - MathF.Sqrt(x * x + y * y) + 0.5f, 0, 1) * 255);
            // All four channels get the same value: white already multiplied by its alpha.
            texture.Pixels.AsSpan(i * 4, 4).Fill(alpha);
        }
        return new(texture) { Border = new(radius) };
    }

    private static Color Hex(string text) => Color.Parse(text, null);
}
