using System.Runtime.Intrinsics;

namespace Shopvane.Engine;

public sealed partial class DrawList
{
    /// <summary>The two triangles of the first quad. The last two numbers only fill the vector, and the next quad overwrites them.</summary>
    private static readonly Vector256<uint> QuadIndices = Vector256.Create(0u, 1u, 2u, 0u, 2u, 3u, 0u, 0u);

    /// <summary>Puts everything into drawing order and divides it into draw calls.</summary>
    internal void End(Color background)
    {
        Background = background;
        Sort();
        if (indices.Length < quadCount * 6 + 2)
            indices = new uint[Math.Max(quadCount * 6 + 2, indices.Length * 2)];
        DrawBatch? batch = null;
        Texture? last = null;
        foreach (var key in sorted.AsSpan(0, itemCount))
        {
            var (quad, firstRun, count) = items[key & 0xFFFFF];
            foreach (ref readonly var run in runs.AsSpan(firstRun, count))
            {
                var isCut = batch is null || run.IsSimple != batch.IsSimple && (!run.IsSimple || run.Pixels > WorthOwnCall);
                if (isCut || !ReferenceEquals(run.Texture, last) && (ReferenceEquals(run.Texture, Texture.Backdrop) || !batch!.Takes(run.Texture)))
                {
                    batch = NewBatch(run.IsSimple);
                    batch.Takes(run.Texture);
                }
                last = run.Texture;
                batch!.IndexCount += run.Count * 6;
                for (var end = quad + run.Count; quad < end; quad++, indexCount += 6)
                    (QuadIndices + Vector256.Create((uint)quad * 4)).CopyTo(indices, indexCount);
            }
        }
    }

    /// <summary>Starts with the order of the last frame, which hardly ever changes much, and corrects it.</summary>
    private void Sort()
    {
        if (sorted.Length < keys.Length)
            sorted = new ulong[keys.Length];
        var order = sorted.AsSpan(0, itemCount);
        if (sortedCount == itemCount)
            foreach (ref var key in order)
                key = keys[key & 0xFFFFF];
        else
            keys.AsSpan(0, itemCount).CopyTo(order);
        sortedCount = itemCount;
        var steps = itemCount * 4;
        for (var i = 1; i < order.Length; i++)
        {
            var key = order[i];
            var place = i;
            for (; place > 0 && order[place - 1] > key; place--)
                order[place] = order[place - 1];
            order[place] = key;
            steps -= i - place;
            if (steps >= 0)
                continue;
            order.Sort();
            return;
        }
    }

    private DrawBatch NewBatch(bool isSimple)
    {
        if (batchCount == batches.Count)
            batches.Add(new DrawBatch());
        var batch = batches[batchCount++];
        (batch.Pictures, batch.Letters, batch.FirstIndex, batch.IndexCount, batch.IsSimple) = (null, null, indexCount, 0, isSimple);
        return batch;
    }
}
