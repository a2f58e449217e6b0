using System.Security.Cryptography;

namespace MAVRO.Base.Storage;

/// <summary>
/// Encrypts and decrypts byte by byte: each byte is combined with one of an endless stream made by encrypting a counter.
/// So nothing is held back and nothing is padded.
/// </summary>
public sealed class CounterModeCryptoTransform : ICryptoTransform
{
    /// <summary>Counters encrypted in one go.</summary>
    private const int MostBlocks = 256;

    private readonly byte[] _counter, _xorMask;
    private readonly ICryptoTransform _counterEncryptor;
    private int _used, _ready;

    /// <param name="counter">One block. It is not copied: it counts on in place.</param>
    public CounterModeCryptoTransform(SymmetricAlgorithm symmetricAlgorithm, byte[] key, byte[] counter)
    {
        ArgumentNullException.ThrowIfNull(symmetricAlgorithm);
        ArgumentNullException.ThrowIfNull(key);
        ArgumentNullException.ThrowIfNull(counter);
        var blockSize = symmetricAlgorithm.BlockSize / 8;
        if (counter.Length != blockSize) throw new ArgumentException($"Counter size must be same as block size (actual: {counter.Length}, expected: {blockSize})");
        _counter = counter;
        _counterEncryptor = symmetricAlgorithm.CreateEncryptor(key, new byte[blockSize]);
        _xorMask = new byte[blockSize * MostBlocks];
    }

    public int InputBlockSize => 1;
    public int OutputBlockSize => 1;
    public bool CanTransformMultipleBlocks => true;
    public bool CanReuseTransform => false;

    public int TransformBlock(byte[] input, int inputOffset, int count, byte[] output, int outputOffset)
    {
        for (var done = 0; done < count;)
        {
            var mask = TakeMask(count - done);
            for (var i = 0; i < mask.Length; i++, done++) output[outputOffset + done] = (byte)(input[inputOffset + done] ^ mask[i]);
        }
        return count;
    }

    public byte[] TransformFinalBlock(byte[] input, int inputOffset, int count)
    {
        if (count == 0) return [];
        var output = new byte[count];
        TransformBlock(input, inputOffset, count, output, 0);
        return output;
    }

    /// <summary>Passes over bytes that were transformed before.</summary>
    public void Seek(long distance)
    {
        while (distance > 0) distance -= TakeMask(distance).Length;
    }

    public void Dispose() => _counterEncryptor.Dispose();

    /// <summary>The next bytes to combine with: at least one, at most as many as asked for.</summary>
    private ReadOnlySpan<byte> TakeMask(long wanted)
    {
        if (_used == _ready)
        {
            var blocks = (int)Math.Min((wanted + _counter.Length - 1) / _counter.Length, MostBlocks);
            for (var i = 0; i < blocks; i++)
            {
                _counter.CopyTo(_xorMask, i * _counter.Length);
                IncrementCounter(_counter);
            }
            (_used, _ready) = (0, blocks * _counter.Length);
            _counterEncryptor.TransformBlock(_xorMask, 0, _ready, _xorMask, 0);
        }
        var count = (int)Math.Min(wanted, _ready - _used);
        _used += count;
        return _xorMask.AsSpan(_used - count, count);
    }

    /// <summary>One large number, its last byte the lowest. After the highest comes 0.</summary>
    private static void IncrementCounter(byte[] counter)
    {
        for (var i = counter.Length - 1; i >= 0 && ++counter[i] == 0; i--) { }
    }
}
