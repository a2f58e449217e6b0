namespace MAVRO.Presentation.Audio;

/// <summary>Describes a sound.</summary>
public class AudioClipInfo : DataAsset;
