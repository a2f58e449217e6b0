using MAVRO.Base.Components;

namespace MAVRO.Presentation.Characters;

/// <summary>The places on models and the moments of animations that content has names for, written in one file.</summary>
public sealed class CharacterKeys : EngineCollection<KeyDataAsset>;
