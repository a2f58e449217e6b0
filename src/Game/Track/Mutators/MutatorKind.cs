/*
 * Tells the kinds of mutator apart, in templates and through Kind.
 */
namespace MAVRO.Track.Mutators;

public enum MutatorKind { None, Speed, SpawnSet, RandomCity, Gravity, ForcedContent, AssetOverride, TimeLimited, AddTemplate, SpawnVisualsOverride }
