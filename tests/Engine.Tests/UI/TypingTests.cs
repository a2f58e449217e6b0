using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;

namespace MAVRO.Engine.Tests.UI;

public sealed class TypingTests
{
    [Fact]
    public void A_field_takes_letters_between_a_click_on_it_and_enter()
    {
        using var stage = Show("""
            <Rect Size="600 100"> <Image /> <TextField Label="#Label" Hint="#Hint" MaxLength="12" />
              <Rect Name="Label"> <Label Align="Left" /> </Rect> <Rect Name="Hint" />
            </Rect>
            """);
        var field = stage.Root.GetBelow<TextField>()!;
        var heard = new List<string>();
        field.ValueChanged += heard.Add;
        field.Submitted += text => heard.Add($"{text}!");

        Type(stage, "lost");
        Assert.Equal("", field.Text);

        Click(stage, 540, 960);
        Assert.True(stage.Part<InputEvents>().IsTyping);
        Type(stage, "Mi\nra👩‍🚀");
        Press(stage, Key.Left, Key.Left, Key.Delete, Key.Right, Key.Backspace); // one letter of five characters
        Type(stage, "o and far too long");
        Press(stage, Key.Enter);
        Type(stage, "lost");

        Assert.Equal(["Mira👩‍🚀", "Mir👩‍🚀", "Mir", "Miro and far", "Miro and far!"], heard);
        Assert.False(stage.Part<InputEvents>().IsTyping);
    }

    [Fact]
    public void A_dropdown_opens_over_all_else_and_closes_with_a_choice_or_a_click_elsewhere()
    {
        using var stage = Show("""
            <Rect>
              <Rect Name="Box" Size="600 100"> <Image /> <DropdownList Caption="#Caption" List="#List" Row="#Row" Options="North, South, West" />
                <Rect Name="Caption"> <Label /> </Rect>
                <Rect Name="List" Size="600 0" Place="0 -50" Pivot="0.5 1"> <Column /> <FitContent />
                  <Rect Name="Row" Size="0 100"> <Image /> <DropdownRow Label="#Label" /> <Rect Name="Label"> <Label /> </Rect> </Rect>
                </Rect>
              </Rect>
              <Rect Name="Over"> <Image TakesPointer="false" /> </Rect>
            </Rect>
            """);
        var dropdown = stage.Root.GetBelow<DropdownList>()!;
        var chosen = new List<int>();
        dropdown.ValueChanged += chosen.Add;

        Click(stage, 540, 960);
        Assert.True(dropdown.IsOpen);
        Click(stage, 540, 760); // the second row
        Assert.Equal((false, "South"), (dropdown.IsOpen, dropdown.Caption.Text));

        Click(stage, 540, 960);
        Click(stage, 100, 100);
        Assert.False(dropdown.IsOpen);
        Assert.Equal([1], chosen);

        dropdown.SetOptions(["Here"]);
        Assert.Equal((0, "Here"), (dropdown.Value, dropdown.Caption.Text));
    }

    private static Stage Show(string content)
    {
        var stage = new Stage();
        stage.Part<Screen>().Resize(1080, 1920);
        stage.Part<Fonts>().Warn = _ => { };
        var library = new ContentLibrary();
        library.Add("screen", () => $"<Rect> <Canvas /> {content} </Rect>");
        library.Get<SceneObject>("screen").Copy();
        stage.RunFrame(0);
        return stage;
    }

    private static void Click(Stage stage, float x, float y)
    {
        foreach (var phase in new[] { PointerPhase.Down, PointerPhase.Up })
        {
            stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(x, y), 0));
            stage.RunFrame(1 / 60f);
        }
    }

    private static void Type(Stage stage, string text)
    {
        stage.Part<InputEvents>().SendText(text);
        stage.RunFrame(1 / 60f);
    }

    private static void Press(Stage stage, params Key[] keys)
    {
        foreach (var key in keys)
        {
            stage.Part<InputEvents>().Send(new KeyEvent(key, true));
            stage.RunFrame(1 / 60f);
        }
    }
}
