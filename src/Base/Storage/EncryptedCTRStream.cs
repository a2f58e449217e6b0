using System.Security.Cryptography;

namespace MAVRO.Base.Storage;

/// <summary>
/// Encrypts what is written to it, or decrypts what is read. In front of the data stand 16 bytes of counter and 16 of key,
/// so any such stream can be read with nothing but itself. It owns the stream around which it is put.
/// </summary>
public sealed class EncryptedCTRStream : Stream
{
    private const int HeadLength = 32;

    private readonly Stream _stream;
    private readonly CounterModeCryptoTransform _transform;
    private readonly bool _isWriting;

    private EncryptedCTRStream(Stream stream, ReadOnlySpan<byte> head, bool isWriting)
    {
        using var aes = Aes.Create();
        aes.Mode = CipherMode.ECB;
        aes.Padding = PaddingMode.None;
        (_stream, _isWriting) = (stream, isWriting);
        _transform = new(aes, head[16..].ToArray(), head[..16].ToArray());
    }

    public override bool CanRead => !_isWriting;
    public override bool CanWrite => _isWriting;
    public override bool CanSeek => false;
    public override long Length => _stream.Length - HeadLength;
    public override long Position { get => _stream.Position - HeadLength; set => throw new NotSupportedException(); }

    /// <summary>Starts a new stream, or goes on at the end of one that has data already.</summary>
    public static EncryptedCTRStream WriteStream(Stream target)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        if (target.Length < HeadLength)
        {
            RandomNumberGenerator.Fill(head);
            target.Write(head);
            return new(target, head, isWriting: true);
        }
        target.ReadExactly(head);
        target.Seek(0, SeekOrigin.End);
        var stream = new EncryptedCTRStream(target, head, isWriting: true);
        stream._transform.Seek(stream.Position);
        return stream;
    }

    /// <summary>Fails where the source is cut within its head: that was no empty blob.</summary>
    public static EncryptedCTRStream ReadStream(Stream source)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        if (source.ReadAtLeast(head, HeadLength, throwOnEndOfStream: false) < HeadLength)
        {
            source.Dispose();
            throw new InvalidDataException("The encrypted data is damaged: it ends within its first 32 bytes.");
        }
        return new(source, head, isWriting: false);
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        if (_isWriting) throw new NotSupportedException();
        var read = _stream.Read(buffer, offset, count);
        return _transform.TransformBlock(buffer, offset, read, buffer, offset);
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        if (!_isWriting) throw new NotSupportedException();
        _stream.Write(_transform.TransformFinalBlock(buffer, offset, count));
    }

    public override void Flush() => _stream.Flush();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _transform.Dispose();
            _stream.Dispose();
        }
        base.Dispose(disposing);
    }
}
