using MAVRO.Base.Components;

namespace MAVRO.Presentation.Animation;

/// <summary>One kind of moment that clips announce. The asset itself is what counts, not its name.</summary>
public sealed class AnimationClipEventType : DataAsset;

/// <summary>All kinds of moments that clips announce.</summary>
public sealed class AnimationClipEventTypeLoader : EngineCollection<AnimationClipEventType>;
