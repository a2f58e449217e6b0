namespace MAVRO.Track.Entities;

/// <summary>The entity types that code asks for, in one place.</summary>
public sealed class EntityTypeReference : Component
{
    [Authored] public EntityType? Train { get; private set; }
    [Authored] public EntityType? MovingTrain { get; private set; }
    [Authored] public EntityType? Platform { get; private set; }
    [Authored] public EntityType? Ramp { get; private set; }
    [Authored] public EntityType? Ground { get; private set; }
    [Authored] public EntityType? Gate { get; private set; }
}
