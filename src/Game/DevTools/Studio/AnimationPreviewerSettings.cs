using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Engine.Drawing;

namespace MAVRO.DevTools.Studio;

/// <summary>Where pictures go, how large they are, and from where couriers are seen. What is changed in the studio lasts until the game is closed.</summary>
[Settings("animation_previewer")]
[SettingsPresentation("Vantor/Animation Previewer", "All Settings related to your local animation previewer setup")]
public sealed class AnimationPreviewerSettings
{
    private const string DefaultName = "Default-Capture";
    private const int DefaultWidth = 1920, DefaultHeight = 1090;

    public string Output = DefaultOutput;
    public string CaptureName = DefaultName;
    public int ResolutionWidth = DefaultWidth, ResolutionHeight = DefaultHeight;
    public bool UseScreenResolution;
    public List<AnimationPreviewerCameraPreset> Presets = [];

    /// <summary>Where developers find what tools have written.</summary>
    public static string DefaultOutput => AppFolders.Persistent + "/recordings";

    /// <returns>Whether there were no presets, and three were put in.</returns>
    public bool InitializeIfEmpty()
    {
        if (string.IsNullOrEmpty(Output)) Output = DefaultOutput;
        if (string.IsNullOrEmpty(CaptureName)) CaptureName = DefaultName;
        if (ResolutionWidth == 0) ResolutionWidth = DefaultWidth;
        if (ResolutionHeight == 0) ResolutionHeight = DefaultHeight;
        UseScreenResolution = false;
        if (Presets.Count > 0) return false;
        Presets.AddRange(
        [
            new() { Name = "Me Menu - Default (Characters) - ScrollView", Position = new Vector3(0, 7.8f, 0), Rotation = new Vector4(51.6f, 0, 0, 0), Fov = 50, Near = 0.1f, Far = 60, OrthographicSize = 5 },
            new() { Name = "Shop - Default (Characters) - EventView", Position = new Vector3(0, 1.05f, 0), Rotation = new Vector4(), Near = 0.1f, Far = 60, OrthographicSize = 5 },
            new() { Name = "Shop - Default (Boards)", Position = new Vector3(0, 3, 1.65f), Rotation = new Vector4(70.54622f, -165, -52.194f, 0), Near = 0.1f, Far = 60, OrthographicSize = 8.45f },
        ]);
        return true;
    }

    /// <returns>False for a name that is empty or taken.</returns>
    public bool AddCameraPreset(string name, Camera camera)
    {
        if (string.IsNullOrEmpty(name) || GetCameraPreset(name) != null) return false;
        var preset = new AnimationPreviewerCameraPreset { Name = name };
        preset.CloneSettings(camera);
        Presets.Add(preset);
        return true;
    }

    public void RemovePreset(string presetName) => Presets.RemoveAll(preset => preset.Name == presetName);
    public AnimationPreviewerCameraPreset? GetCameraPreset(string? presetName) => Presets?.Find(preset => preset.Name == presetName);
}

/// <summary>A place to look from, with its lens.</summary>
public sealed class AnimationPreviewerCameraPreset
{
    public string? Name;
    public SerializableVector3? Position;

    /// <summary>Degrees about x, y and z. The fourth is not used.</summary>
    public SerializableVector4? Rotation;
    public float Fov = 60, Near = 0.3f, Far = 100;

    /// <summary>1 is an ordinary one. There is no other here.</summary>
    public int CameraType = 1;
    public bool IsOrthographic;
    public float OrthographicSize = 1;

    public void CloneSettings(Camera camera)
    {
        (Position, Rotation) = (camera.Transform.Position, new Vector4(Engine.Rotation.ToAngles(camera.Transform.Rotation), 0));
        IsOrthographic = camera.Orthographic;
        OrthographicSize = camera.OrthographicSize;
        Near = camera.Near;
        Far = camera.Far;
        Fov = camera.FieldOfView;
    }

    public void ApplySettings(Camera camera)
    {
        if (Rotation is { } angles) camera.Transform.Rotation = Engine.Rotation.FromAngles(new(angles.a, angles.b, angles.c));
        if (Position is { } position) camera.Transform.Position = position.AsVector3;
        camera.Orthographic = IsOrthographic;
        camera.OrthographicSize = OrthographicSize;
        camera.Near = Near;
        camera.Far = Far;
        camera.FieldOfView = Fov;
    }
}
