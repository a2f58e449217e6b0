using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Sound;

/// <summary>Lets the sounds of a stage be heard, as soon as there is a device for them. The system moves them to another one by itself when headphones come or go.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>The system tells of a new device before it plays there by default.</summary>
    private static readonly TimeSpan _untilDefault = TimeSpan.FromSeconds(0.5);

    private readonly SoundPlayer _player;
    private readonly float[] _samples = new float[4096];
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;
    private bool _isClosed;

    private SoundDevice(SoundPlayer player)
    {
        _player = player;
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Notice, GCHandle.ToIntPtr(_self));
    }

    /// <summary>None when no sound system of this machine answers.</summary>
    /// <param name="silence">Why nothing is heard yet, for the log: the game goes on. Empty where there is a device.</param>
    public static SoundDevice? Open(Stage stage, out string silence)
    {
        silence = "";
        lock (Window.Device.Gate)
        {
            if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            {
                silence = "no sound system of this machine answers."; // the error is that of the last one tried, which nobody misses
                return null;
            }
            var device = new SoundDevice(stage.Part<SoundPlayer>());
            if (!device.TryStart()) silence = SDL_GetError() ?? "";
            return device;
        }
    }

    public void Dispose()
    {
        lock (Window.Device.Gate)
        {
            _isClosed = true;
            SDL_RemoveEventWatch(&Notice, GCHandle.ToIntPtr(_self));
            if (_stream != null) SDL_DestroyAudioStream(_stream); // waits for a running call
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        _self.Free();
        _player.IsHeard = false;
    }

    private bool TryStart()
    {
        lock (Window.Device.Gate)
        {
            if (_isClosed || _stream != null) return true;
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundPlayer.Rate };
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(_self));
            return _stream != null && SDL_ResumeAudioStreamDevice(_stream);
        }
    }

    /// <summary>On another thread, for it may take longer than a frame.</summary>
    private void StartLater() => Task.Delay(_untilDefault).ContinueWith(_ => TryStart(), TaskScheduler.Default);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Notice(nint self, SDL_Event* e)
    {
        if (e->Type != SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED || e->adevice.recording) return true;
        var device = (SoundDevice)GCHandle.FromIntPtr(self).Target!;
        if (device._stream == null) device.StartLater();
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int wantedBytes, int _)
    {
        var device = (SoundDevice)GCHandle.FromIntPtr(self).Target!;
        for (var left = wantedBytes / sizeof(float); left > 0; left -= device._samples.Length)
        {
            var samples = device._samples.AsSpan(0, Math.Min(left, device._samples.Length));
            device._player.Render(samples);
            fixed (float* data = samples) SDL_PutAudioStreamData(stream, (nint)data, samples.Length * sizeof(float));
        }
    }
}
