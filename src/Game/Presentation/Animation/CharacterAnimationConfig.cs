namespace MAVRO.Presentation.Animation;

/// <summary>How the run character moves from one thing to the next.</summary>
public sealed class CharacterAnimationConfig : DataAsset
{
    /// <summary>In seconds, from standing to running.</summary>
    [Authored] public float StartTransitionDuration { get; private set; }

    /// <summary>The layer on which the guard has caught the character.</summary>
    [Authored] public int GuardCatchLayer { get; private set; } = 1;
    [Authored] public float CatchLayerWeightSmoothTime { get; private set; } = 0.2f;
    [Authored] public AnimationOverrideSet SpringShoesOverride { get; private set; } = new();
    [Authored] public AnimationOverrideSet PogostickOverride { get; private set; } = new();
    [Authored] public AnimationOverrideSet JetpackOverride { get; private set; } = new();
    [Authored] public AnimationOverrideSet HoverboardOverride { get; private set; } = new();

    /// <summary>The configuration of blocks on which one lands as on a train.</summary>
    [Authored] public DataAsset? TrainConfig { get; private set; }
}
