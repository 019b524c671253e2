namespace Shopvane.Engine;

public sealed partial class DrawList
{
    /// <summary>Puts everything into drawing order and divides it into draw calls.</summary>
    internal void End(Color background)
    {
        Background = background;
        Sort();
        if (indices.Length < quadCount * 6)
            indices = new uint[Math.Max(quadCount * 6, indices.Length * 2)];
        DrawBatch? batch = null;
        Texture? last = null;
        foreach (var key in sorted.AsSpan(0, itemCount))
        {
            var (quad, firstRun, count) = items[key & 0xFFFFF];
            foreach (ref readonly var run in runs.AsSpan(firstRun, count))
            {
                var isCut = batch is null || run.IsSimple != batch.IsSimple && (!run.IsSimple || run.Pixels > WorthOwnCall);
                if (isCut || ReferenceEquals(run.Texture, Texture.Backdrop) && !ReferenceEquals(run.Texture, last) || !batch!.Takes(run.Texture))
                {
                    batch = NewBatch(run.IsSimple);
                    batch.Takes(run.Texture);
                }
                last = run.Texture;
                WriteIndices(quad, run.Count);
                batch!.IndexCount += run.Count * 6;
                quad += run.Count;
            }
        }
    }

    private void WriteIndices(int quad, int count)
    {
        var v = (uint)quad * 4;
        var to = indices.AsSpan(indexCount, count * 6);
        for (var i = 0; i + 5 < to.Length; i += 6, v += 4)
            (to[i], to[i + 1], to[i + 2], to[i + 3], to[i + 4], to[i + 5]) = (v, v + 1, v + 2, v, v + 2, v + 3);
        indexCount += to.Length;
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
