using MAVRO.Base.Components;

namespace MAVRO.Track.Themes;

/// <summary>The kinds of scenery that chunks ask for, written in one file.</summary>
public sealed class TrackKeys : EngineCollection<ThemedAssetType>;
