using MAVRO.Engine.Drawing;
using MAVRO.Engine.Sound;

namespace MAVRO.Engine.Video;

/// <summary>Plays a film into a texture, also while game time stands still. Name the film, <see cref="Prepare"/> it, and play it once it is <see cref="Prepared"/>.</summary>
public sealed class VideoPlayer : Component
{
    private FilmReader? _reader;
    private VideoClip? _film;
    private AudioSource? _sound;
    private string? _url;
    private bool _isMuted;
    private int _frame, _preparations;
    private float _time;

    public event Action? Prepared, Started;

    /// <summary>Also each time a film that repeats starts over.</summary>
    public event Action? ReachedEnd;

    /// <summary>Says why there is nothing to see.</summary>
    public event Action<string>? Failed;

    /// <summary>Fetches films from the web.</summary>
    public static HttpClient Client { get; set; } = new() { MaxResponseContentBufferSize = 64 * 1024 * 1024, Timeout = TimeSpan.FromSeconds(30) };

    /// <summary>Takes the place of an address.</summary>
    [Authored] public VideoClip? Clip { get; set { field = value; _url = null; } }

    /// <summary>A web address or a file. Takes the place of a clip.</summary>
    public string? Url { get => _url; set { Clip = null; _url = value; } }

    [Authored] public bool Loop { get; set; }

    /// <summary>Where the film is seen, scaled to its size.</summary>
    [Authored] public Texture? Target { get; set; }

    public bool IsPrepared => _film != null;
    public bool IsPlaying { get; private set; }

    /// <summary>The size of the film, in pixels. Like its tracks it is known once it is prepared.</summary>
    public int Width => _film?.Width ?? 0;
    public int Height => _film?.Height ?? 0;

    /// <summary>0 for a silent film.</summary>
    public int Tracks => _film?.Sound == null ? 0 : 1;

    public int Frame
    {
        get => _frame;
        set
        {
            _frame = _film == null ? 0 : Math.Clamp(value, 0, _film.Frames - 1);
            _time = _film?.GetStart(_frame) ?? 0;
            Draw();
            if (IsPlaying) PlaySound();
        }
    }

    /// <summary>Opens the film anew. Nothing is ready within this call.</summary>
    public async void Prepare()
    {
        Close();
        var preparation = _preparations;
        try
        {
            await Task.Yield();
            var film = string.IsNullOrEmpty(_url) ? Clip : await Load(_url);
            if (preparation != _preparations) return;
            _film = film ?? throw new InvalidDataException("There is no film to play.");
            _reader = new(film);
        }
        catch (Exception e)
        {
            if (preparation == _preparations) Failed.Raise(e.Message);
            return;
        }
        Draw();
        Prepared.Raise();
    }

    /// <summary>Goes on where it paused, or starts over after the end.</summary>
    public void Play()
    {
        if (_film == null || IsPlaying || !IsActiveAndEnabled) return;
        if (_time >= _film.Length) Frame = 0;
        IsPlaying = true;
        PlaySound();
        Started.Raise();
    }

    public void Pause()
    {
        IsPlaying = false;
        _sound?.Stop();
    }

    public void Stop()
    {
        Pause();
        Frame = 0;
    }

    public void SetMute(int track, bool mute)
    {
        if (track != 0) return;
        _isMuted = mute;
        if (_sound != null) _sound.Mute = mute;
    }

    protected internal override void OnUpdate()
    {
        if (!IsPlaying) return;
        _time += Stage.Current.Clock.UnscaledDelta;
        var isOver = _time >= _film!.Length;
        if (isOver && Loop)
        {
            _time %= _film.Length;
            PlaySound();
        }
        var frame = _film.FindFrame(_time);
        if (frame != _frame)
        {
            _frame = frame;
            Draw();
        }
        if (!isOver) return;
        if (!Loop) Pause();
        ReachedEnd.Raise();
    }

    protected internal override void OnDisabled() => Pause();
    protected internal override void OnDestroyed() => Close();

    private static async Task<VideoClip> Load(string url)
    {
        var bytes = File.Exists(url) ? await File.ReadAllBytesAsync(url) : await Client.GetByteArrayAsync(new Uri(url));
        return await Task.Run(() => VideoClip.Read(url, bytes));
    }

    private void Close()
    {
        Pause();
        _reader?.Dispose();
        _reader = null;
        _film = null;
        _frame = 0;
        _time = 0;
        _preparations++;
    }

    private void Draw()
    {
        if (Target != null) _reader?.Draw(_frame, Target);
    }

    private void PlaySound()
    {
        if (_film!.Sound == null) return;
        _sound ??= SceneObject.Add<AudioSource>();
        (_sound.Clip, _sound.Mute) = (_film.Sound, _isMuted);
        _sound.Stop();
        _sound.Time = _time;
        _sound.Play();
    }
}
