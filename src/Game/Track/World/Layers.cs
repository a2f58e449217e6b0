using MAVRO.Engine.Physics;

namespace MAVRO.Track.World;

/// <summary>The layers of the game. Code names them here, never by number.</summary>
public static class Layers
{
    // The first one is where objects are that name no layer.
    private static readonly string[] _names =
    [
        "Default", "UI", "3DUI", "3DUIOrtho", "Character", "CharacterNoCollision", "CharacterTrigger", "Environment", "EnvironmentTrigger",
        "Entity", "EntityTrigger", "LanePushTrigger", "Ground", "UpperFloor", "Pickup",
    ];

    public static Layer CharacterNoCollision { get; } = new("CharacterNoCollision");
    public static Layer Character { get; } = new("Character");
    public static Layer CharacterTrigger { get; } = new("CharacterTrigger");
    public static Layer Environment { get; } = new("Environment");
    public static Layer EnvironmentTrigger { get; } = new("EnvironmentTrigger");
    public static Layer Entity { get; } = new("Entity");
    public static Layer EntityTrigger { get; } = new("EntityTrigger");
    public static Layer LanePushTrigger { get; } = new("LanePushTrigger");
    public static Layer Default { get; } = new("Default");
    public static Layer UI { get; } = new("UI");
    public static Layer UI3D { get; } = new("3DUI");
    public static Layer UI3DOrtho { get; } = new("3DUIOrtho");
    public static Layer Ground { get; } = new("Ground");
    public static Layer UpperFloor { get; } = new("UpperFloor");
    public static Layer Pickup { get; } = new("Pickup");

    /// <summary>The layers of all that one can stand on.</summary>
    public static int Floors => Environment.Mask | Ground.Mask | UpperFloor.Mask;

    /// <summary>Fills the engine's layer table. Needed before any content is read.</summary>
    public static void Register() => LayerId.Names = _names;

    internal static int IndexOf(string name) => Array.IndexOf(_names, name);

    /// <summary>Tells a stage which layers meet: the character runs into solids and sets off triggers; pick-ups stop nobody and only magnets notice them.</summary>
    public static void Connect(Stage stage)
    {
        var triggers = CharacterTrigger.Mask | EnvironmentTrigger.Mask | EntityTrigger.Mask | LanePushTrigger.Mask;
        var world = stage.Part<CollisionWorld>();
        world.LetMeet(Pickup, triggers);
        world.LetMeet(Character, Environment.Mask | Ground.Mask | UpperFloor.Mask | Entity.Mask | Default.Mask | triggers);
        world.LetMeet(CharacterNoCollision, 0);
    }
}
