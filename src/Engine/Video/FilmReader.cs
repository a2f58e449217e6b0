using MAVRO.Engine.Drawing;
using SkiaSharp;

namespace MAVRO.Engine.Video;

/// <summary>Unpacks the frames of one film, one at a time.</summary>
internal sealed class FilmReader(VideoClip clip) : IDisposable
{
    private readonly SKCodec _codec = clip.Open();
    private readonly SKBitmap _frame = new(new SKImageInfo(clip.Width, clip.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
    private SKBitmap? _scaled;
    private SKPixmap? _from, _to;
    private int _unpacked = -1;

    public void Draw(int frame, Texture target)
    {
        Unpack(frame);
        if (_scaled == null || _scaled.Width != target.Width || _scaled.Height != target.Height)
        {
            _scaled?.Dispose();
            _scaled = new(_frame.Info.WithSize(target.Width, target.Height));
            (_from, _to) = (_frame.PeekPixels(), _scaled.PeekPixels());
        }
        _from!.ScalePixels(_to!, new SKSamplingOptions(SKFilterMode.Linear));
        _scaled.GetPixelSpan().CopyTo(target.Pixels);
        target.Touch();
    }

    public void Dispose()
    {
        _codec.Dispose();
        _frame.Dispose();
        _scaled?.Dispose();
    }

    /// <summary>Most frames only hold what changed since the one before, which is quick while that one is still at hand.</summary>
    private void Unpack(int frame)
    {
        if (frame == _unpacked) return;
        _codec.GetFrameInfo(frame, out var info);
        var goesOn = _unpacked >= 0 && _unpacked == frame - 1 && info.RequiredFrame >= 0 && info.RequiredFrame <= _unpacked
            && _codec.GetFrameInfo(_unpacked, out var before) && before.DisposalMethod == SKCodecAnimationDisposalMethod.Keep;
        _codec.GetPixels(_frame.Info, _frame.GetPixels(), new SKCodecOptions(frame, goesOn ? _unpacked : -1));
        _unpacked = frame;
    }
}
