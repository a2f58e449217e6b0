using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Audio;

/// <summary>Which kind of sound a frame calls for.</summary>
public enum AnimationCallback { PlayKeyframeAnimation, PlayJump }

public enum AudioDurationType { OneShot, LoopStart, LoopStop }

/// <summary>A sound at one frame of a clip.</summary>
[Authored]
public sealed class KeyFrameInfo
{
    public int Keyframe;
    public AudioClipInfo Audio;
    public AnimationCallback Callback;
    public AudioDurationType DurationType;
}

/// <summary>The sounds of one clip.</summary>
public sealed class KeyFrameAudioEventObject : DataAsset
{
    [Authored] public string AnimationClipName { get; private set; } = "";

    /// <summary>While one of these shows, the feet do something else.</summary>
    [Authored] public CharacterAnimatorConstants.Layer[] MutedOnLayers { get; private set; } = [];
    [Authored] public KeyFrameInfo[] KeyFrameInfomation { get; private set; } = [];
}
