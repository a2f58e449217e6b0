using MAVRO.Base.Components;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.ThemeEffects;
using MAVRO.Presentation.World;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Legendaries;

namespace MAVRO.Track.Themes;

/// <summary>A city: its scenery, its light and air, and those who chase through it.</summary>
public sealed class ThemeConfig : DataAssetWithName
{
    [Authored] public Theme Theme { get; private set; }
    [Authored] public BoundaryConfig? Boundaries { get; private set; }
    [Authored] public Mesh? GuardMesh { get; private set; }
    [Authored] public Mesh? DogMesh { get; private set; }
    [Authored] public Material? GuardAndDogMaterial { get; private set; }

    /// <summary>Left out: they move as everywhere.</summary>
    [Authored] public AnimatorController? GuardAnimatorControllerOverride { get; private set; }
    [Authored] public AnimatorController? DogAnimatorControllerOverride { get; private set; }

    /// <summary>The lamps of trams.</summary>
    [Authored] public Material? Lights { get; private set; }
    [Authored] public Color TrainLight { get; private set; } = new(1, 169 / 255f, 0);
    [Authored] public Color BushCollisionColor { get; private set; } = new(24 / 255f, 130 / 255f, 45 / 255f);
    [Authored] public Color RollDirtRockColor { get; private set; } = new(0, 0, 0, 0);
    [Authored] public Color RollDirtDustColorMin { get; private set; } = new(0, 0, 0, 0);
    [Authored] public Color RollDirtDustColorMax { get; private set; } = new(0, 0, 0, 0);
    [Authored] public Color FogColor { get; private set; } = new(0, 0, 0, 0);

    /// <summary>Overhead. At the horizon the sky has the colour of the fog.</summary>
    [Authored] public Color SkyColor { get; private set; } = new(0.56f, 0.82f, 0.97f);
    [Authored] public float FogStartDistance { get; private set; }
    [Authored] public float FogEndDistance { get; private set; }
    [Authored] public float CameraFar { get; private set; } = 1100;
    [Authored] public float LightDirect { get; private set; } = 0.25f;
    [Authored] public float LightAmbient { get; private set; } = 0.75f;
    [Authored] public Vector3 LightDirection { get; private set; } = Vector3.UnitY;
    [Authored] public Color LightColor { get; private set; } = Color.White;

    /// <summary>Other times of day. The one described by the rest is the first of all.</summary>
    [Authored] public ThemeHour[] Hours { get; private set; } = [];

    /// <inheritdoc cref="ThemeHour.IsNight"/>
    [Authored] public bool IsNight { get; private set; }

    /// <summary>At the hour that was applied last.</summary>
    public bool IsDark { get; private set; }

    /// <summary>How far away the backdrop stands.</summary>
    [Authored] public float DistanceFromPlayer { get; private set; } = 1000;
    [Authored] public Material? OverrideShadowMaterial { get; private set; }
    [Authored] public Material? Skybox { get; private set; }
    [Authored] public Vector2 Limits { get; private set; }
    [Authored] public bool ForceSkylineToBack { get; private set; }

    /// <summary>From the furthest to the nearest.</summary>
    [Authored] public List<BackgroundLayer> BackgroundLayers { get; private set; } = [];

    /// <summary>What stands on the track and looks different here.</summary>
    [Authored] public ThemeSkin[] Skins { get; private set; } = [];

    /// <summary>What is to be seen around the character.</summary>
    [Authored] public List<ThemeEffect> ThemeEffects { get; private set; } = [];
    [Authored] public LegendaryTemplateConfig[] LegendaryTemplates { get; private set; } = [];

    public string CityId => CachedName.Replace("_Config", "", StringComparison.OrdinalIgnoreCase).ToLowerInvariant();

    /// <summary>The mesh that this city shows in the place of a common one.</summary>
    public Mesh LookOf(Mesh mesh)
    {
        foreach (var skin in Skins)
            if (ReferenceEquals(skin.Of, mesh)) return skin.Look;
        return mesh;
    }

    /// <summary>Sets the light and the air of the world.</summary>
    public void ApplyRenderSettings()
    {
        var look = Stage.Current.Part<WorldLook>();
        (look.FogColor, look.FogStart, look.FogEnd) = (FogColor, FogStartDistance, FogEndDistance);
        if (Skybox != null) look.Sky = Skybox;
        look.Sky.Color = SkyColor;
        look.Set("_BGDistanceFromPlayer", BackgroundLayers.Select(l => l.Offset.Z).DefaultIfEmpty().Min() + DistanceFromPlayer);
        IsDark = IsNight;
        SetLight(look, TrainLight, LightDirect, LightAmbient, LightDirection, LightColor);
    }

    /// <summary>Lets the day go on from run to run. A city without hours stays as it is.</summary>
    public void ApplyHour(int run)
    {
        ApplyRenderSettings();
        var turn = run % (Hours.Length + 1);
        if (turn == 0) return;
        var look = Stage.Current.Part<WorldLook>();
        var hour = Hours[turn - 1];
        (look.FogColor, look.Sky.Color) = (hour.FogColor, hour.SkyColor);
        IsDark = hour.IsNight;
        SetLight(look, hour.TrainLight, hour.LightDirect, hour.LightAmbient, hour.LightDirection, hour.LightColor);
    }

    private void SetLight(WorldLook look, Color lamps, float direct, float ambient, Vector3 direction, Color sun)
    {
        if (Lights != null) Lights.Color = lamps;
        look.Set("_LightDirect", direct);
        look.Set("_LightAmbient", ambient);
        look.Set("_LightDirection", new Vector4(direction, 0));
        look.Set("_SunColor", sun);
    }
}
