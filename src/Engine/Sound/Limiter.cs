namespace MAVRO.Engine.Sound;

/// <summary>Keeps many sounds at once within bounds. It knows each block before it lets the one before go, so it turns down in time and nothing is cut off.</summary>
internal sealed class Limiter(int samples)
{
    private const float Ceiling = 0.98f;
    private const float Recovery = 0.01f; // in each block: half a second from silence
    private readonly float[] _held = new float[samples];
    private float _gain = 1, _allowed = 1;

    /// <summary>Takes a block and gives back the one before.</summary>
    public void Pass(Span<float> block)
    {
        var peak = Ceiling;
        foreach (var sample in block) peak = MathF.Max(peak, MathF.Abs(sample));
        var allowed = Ceiling / peak;
        var end = MathF.Min(MathF.Min(_allowed, allowed), _gain + Recovery);
        var step = (end - _gain) / block.Length;
        for (var i = 0; i < block.Length; i++)
        {
            var heard = _held[i] * (_gain + step * i);
            _held[i] = block[i];
            block[i] = heard;
        }
        (_gain, _allowed) = (end, allowed);
    }
}
