/*
 * Keeps the player's choices for music, sound, reminders and friends' runs, with the field
 * initializers as defaults of a new profile. A setter writes its field, raises the narrower event
 * if the setting has one, and ends with NotifyChanges, which marks the model dirty and tells the
 * general listeners. The volumes have no setter, so whoever writes them has to notify.
 */
using MAVRO.Base.Json;

namespace MAVRO.Profile.Models;

/// <summary>What the player has set.</summary>
public sealed class SettingsModel : ModelBase
{
    public const string StaticIdentifier = "settings", FilePath = "user_settings.json";

    [SerializedAs("musicEnabled")] public bool MusicEnabled = true;

    /// <summary>From 0 to 1. The settings screen writes the volumes while a slider moves, and notifies once when it closes.</summary>
    [SerializedAs("musicVolume")] public float MusicVolume = 1;

    /// <summary>None: the music of the theme.</summary>
    [SerializedAs("selectedMusic")] public string? SelectedMusic;
    [SerializedAs("selectedMusicVersion")] public string? SelectedMusicVersion;
    [SerializedAs("soundEnabled")] public bool SoundEnabled = true;
    [SerializedAs("soundVolume")] public float SoundVolume = 1;
    [SerializedAs("remindersEnabled")] public bool RemindersEnabled = true;
    [SerializedAs("topRunFriendsVisible")] public bool TopRunFriendsVisible = true;

    public ListenerList<Action> OnSelectedMusicChanged { get; } = new();
    /// <summary>
    /// Raised for the music switch as well as the sound switch, so a listener has to read both
    /// fields to see what changed.
    /// </summary>
    public ListenerList<Action> OnSoundSettingsChanged { get; } = new();

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void SetMusicEnabled(bool value)
    {
        MusicEnabled = value;
        OnSoundSettingsChanged.Raise();
        NotifyChanges();
    }

    public void SetSoundEnabled(bool value)
    {
        SoundEnabled = value;
        OnSoundSettingsChanged.Raise();
        NotifyChanges();
    }

    /// <summary>
    /// An equal value isn't filtered out: choosing the same music again raises both events.
    /// </summary>
    public void SetSelectedMusic(string? value)
    {
        SelectedMusic = value;
        OnSelectedMusicChanged.Raise();
        NotifyChanges();
    }

    public void SetRemindersEnabled(bool value)
    {
        RemindersEnabled = value;
        NotifyChanges();
    }

    public void SetTopRunFriendsVisible(bool value)
    {
        TopRunFriendsVisible = value;
        NotifyChanges();
    }
}
