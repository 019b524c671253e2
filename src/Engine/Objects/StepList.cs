/*
 * Keeps components sorted by one number, built from class order and creation number, so that a
 * pass calls them in a fixed order and a binary search can find them. While Run walks the list,
 * its entries must not shift: Remove only empties an entry, and Add puts newcomers aside. After
 * the pass, Run drops the empty entries and then sorts the newcomers in.
 */
namespace Shopvane.Engine;

/// <summary>
/// The live components that override one step, in the order of their class and then of their creation. A component that
/// joins during a pass is first called in the next one; a component that leaves isn't called any more.
/// </summary>
internal sealed class StepList
{
    private readonly List<(long Key, Component? Target)> items = [];
    private readonly List<Component> joining = [];
    private int holes;
    private bool running;

    public bool IsEmpty => items.Count == 0;

    public void Add(Component c)
    {
        if (running)
            joining.Add(c);
        else
            Insert(c);
    }

    public void Remove(Component c)
    {
        joining.Remove(c);
        var i = Search(KeyOf(c));
        if (i < 0 || items[i].Target is null)
            return;
        items[i] = (items[i].Key, null);
        holes++;
    }

    public void Run(Action<Component> step)
    {
        if (running)
            return;
        running = true;
        var i = 0;
        while (i < items.Count)
        {
            try
            {
                for (; i < items.Count; i++)
                    if (items[i].Target is { } target)
                        step(target);
            }
            catch (Exception e)
            {
                // The index still points at the component that threw, so the pass goes on with the
                // one after it.
                Log.Exception(e, items[i].Target?.ToString() ?? "a component that ended itself");
                i++;
            }
        }
        running = false;
        if (holes > 0)
        {
            items.RemoveAll(item => item.Target is null);
            holes = 0;
        }
        if (joining.Count > 0)
        {
            foreach (var c in joining)
                Insert(c);
            joining.Clear();
        }
    }

    /// <summary>
    /// The order fills the upper half and decides first: order 1 and number 5 give 4294967301. The
    /// uint cast keeps sign bits of the number out of the order.
    /// </summary>
    private static long KeyOf(Component c) => (long)c.Kind.Order << 32 | (uint)c.Sequence;

    private void Insert(Component c)
    {
        var key = KeyOf(c);
        if (items.Count == 0 || items[^1].Key < key)
        {
            items.Add((key, c));
            return;
        }
        var i = Search(key);
        if (i >= 0)
        {
            // A component that left and came back between two passes has the same key and takes
            // its old place again.
            if (items[i].Target is null)
                holes--;
            items[i] = (key, c);
        }
        else
        {
            items.Insert(~i, (key, c));
        }
    }

    private int Search(long key)
    {
        int low = 0, high = items.Count - 1;
        while (low <= high)
        {
            var middle = low + high >> 1;
            var k = items[middle].Key;
            if (k == key)
                return middle;
            if (k < key)
                low = middle + 1;
            else
                high = middle - 1;
        }
        // The complement is negative, which means not found, and carries the place to insert at.
        return ~low;
    }
}
