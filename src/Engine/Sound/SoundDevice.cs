using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MAVRO.Engine.Sound;

/// <summary>Lets the sounds of a stage be heard. The system moves it to another device by itself when headphones come or go.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private readonly SoundPlayer _player;
    private readonly float[] _samples = new float[4096];
    private readonly GCHandle _self;
    private readonly SDL_AudioStream* _stream;

    private SoundDevice(SoundPlayer player)
    {
        _player = player;
        _self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundPlayer.Rate };
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(_self));
    }

    /// <summary>None when this machine has no working sound device: <paramref name="reason"/> is for the log, the game goes on in silence.</summary>
    public static SoundDevice? Open(Stage stage, out string reason)
    {
        reason = "";
        lock (Window.Device.Gate)
        {
            if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            {
                var device = new SoundDevice(stage.Part<SoundPlayer>());
                if (device._stream != null && SDL_ResumeAudioStreamDevice(device._stream)) return device;
                reason = SDL_GetError() ?? "";
                device.Dispose();
            }
            else reason = "no sound system of this machine answers."; // the error is that of the last one tried, which nobody misses
            return null;
        }
    }

    public void Dispose()
    {
        lock (Window.Device.Gate)
        {
            if (_stream != null) SDL_DestroyAudioStream(_stream); // waits for a running call
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        _self.Free();
        _player.IsHeard = false;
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
