using MAVRO.Base.Components;

namespace MAVRO.Presentation.Characters;

/// <summary>One kind of place on a model, like a hand or the back.</summary>
public sealed class ModelAttachPointType : KeyDataAsset;
