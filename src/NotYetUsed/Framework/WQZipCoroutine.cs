using System.IO.Compression;

namespace Shopvane;

/// <summary>Packs or unpacks an array a little at a time, so that the game can draw in between.</summary>
public class WQZipCoroutine(byte[] data, CompressionMode compressionMode, int minimumTimeBetweenYieldsInMs = 1000)
{
    private const int kRealtimeBufferSize = 1024;

    /// <summary>The result. Null until the work is done, and after an error.</summary>
    public byte[]? Output { get; private set; }

    /// <summary>The error that ended the work, if any.</summary>
    public Exception? Exception { get; private set; }

    /// <summary>Runs the work. Errors are kept in <see cref="Exception"/> instead of being thrown.</summary>
    public IEnumerator Convert()
    {
        (Output, Exception) = (null, null);
        for (var steps = Steps(); ;)
        {
            try
            {
                if (!steps.MoveNext())
                    yield break;
            }
            catch (Exception e)
            {
                Exception = e;
                yield break;
            }
            yield return steps.Current;
        }
    }

    private IEnumerator Steps()
    {
        var (input, result) = (new MemoryStream(data, writable: false), new MemoryStream());
        var packs = compressionMode == CompressionMode.Compress;
        using Stream source = packs ? input : new ZLibStream(input, CompressionMode.Decompress);
        using Stream target = packs ? new ZLibStream(result, CompressionLevel.Optimal) : result;
        var buffer = new byte[kRealtimeBufferSize];
        var nextWait = Clock.RealTime;
        for (int count; (count = source.Read(buffer)) > 0;)
        {
            target.Write(buffer, 0, count);
            if (Clock.RealTime <= nextWait)
                continue;
            nextWait = Clock.RealTime + minimumTimeBetweenYieldsInMs / 1000.0;
            yield return Wait.EndOfFrame;
        }
        target.Dispose();
        Output = !packs ? Zip.Whole(data, result.ToArray()) : data.Length == 0 ? Zip.Compress([]) : result.ToArray();
    }
}
