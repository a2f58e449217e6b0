
namespace MAVRO.UI.Root;

/// <summary>The way from controls and screens to the sounds of menus.</summary>
public static class UISound
{
    /// <summary>Set by the game's audio. Silent without.</summary>
    public static Action<AudioClipInfo>? Player { get; set; }

    public static void Play(AudioClipInfo clip) => Player?.Invoke(clip);
}
