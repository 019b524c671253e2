namespace Shopvane.Engine;

internal static class SortedRemoval
{
    /// <summary>Removes an item from a list that is sorted by the given number. A binary search, because thousands of a kind may go at once.</summary>
    public static void RemoveSorted<T>(this List<T> list, T item, Func<T, int> order)
    {
        var wanted = order(item);
        int low = 0, high = list.Count - 1;
        while (low <= high)
        {
            var middle = low + high >> 1;
            var found = order(list[middle]);
            if (found == wanted)
            {
                list.RemoveAt(middle);
                return;
            }
            if (found < wanted)
                low = middle + 1;
            else
                high = middle - 1;
        }
    }
}
