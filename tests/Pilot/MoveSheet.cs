/*
 * Takes twelve pairs of pictures of the game, evenly spread over the given seconds, and writes
 * them as one image. For each moment, Write calls Take for the player's view and again with the
 * front camera on, then has the caller's pass run the frames to the next. The camera is destroyed
 * at the end, so a MoveSheet serves for one Write.
 */
using MAVRO.App.Scenes;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.Window;
using MAVRO.Runner.Character;

namespace MAVRO.Pilot;

/// <summary>Twelve moments of the runner in one picture: the upper half as the player sees them, the lower half from the front.</summary>
internal sealed class MoveSheet
{
    private const int Moments = 12, Columns = 6, Rows = Moments / Columns;

    private readonly Stage _stage;
    private readonly Texture _sheet;
    private readonly Camera _front;
    private int _taken;

    public MoveSheet(Stage stage)
    {
        _stage = stage;
        var screen = stage.Part<Screen>();
        // Six screens wide and four high. The window must keep its size until Write is done, or
        // the cells no longer fit.
        _sheet = new(screen.Width * Columns, screen.Height * Rows * 2);
        _front = new SceneObject("front").Add<Camera>();
        _front.Depth = 90;
        _front.Clear = CameraClear.Sky;
        _front.Fog = true;
        _front.FieldOfView = 34;
        _front.Enabled = false;
    }

    private static Transform Runner => SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Graphics.ModelGraphics.Transform;

    public void Write(string path, float seconds, Action<int> pass)
    {
        var passed = 0;
        for (; _taken < Moments; _taken++)
        {
            Take(_taken);
            _front.Transform.Position = Runner.Position + new Vector3(13, 13, 30);
            _front.LookAt(Runner.Position + new Vector3(0, 5.5f, 0));
            _front.Enabled = true;
            Take(_taken + Moments);
            _front.Enabled = false;
            // Rounds the total and not each step, so errors don't add up: for 2 seconds the marks
            // are 11, 22, 33, and the twelfth picture falls on frame 120.
            var next = (int)MathF.Round(seconds * 60 * (_taken + 1) / (Moments - 1));
            pass(next - passed);
            passed = next;
        }
        _front.SceneObject.Destroy();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Snapshot.Write(_sheet, path);
    }

    /// <summary>Without what lies over the world.</summary>
    private void Take(int cell)
    {
        // Remembers only canvases that are on, so those already off stay off.
        var canvases = _stage.Root.GetAllBelow<Canvas>().FindAll(canvas => canvas.Enabled && !canvas.InWorld);
        canvases.ForEach(canvas => canvas.Enabled = false);
        var picture = Snapshot.Take(_stage);
        canvases.ForEach(canvas => canvas.Enabled = true);
        // In pixels, four bytes each: cell 8 of 100x200 pictures starts at 1 * 200 * 600 + 2 * 100
        // = 120200.
        var corner = cell / Columns * picture.Height * _sheet.Width + cell % Columns * picture.Width;
        for (var row = 0; row < picture.Height; row++)
            Array.Copy(picture.Pixels, row * picture.Width * 4, _sheet.Pixels, (corner + row * _sheet.Width) * 4, picture.Width * 4);
    }
}
