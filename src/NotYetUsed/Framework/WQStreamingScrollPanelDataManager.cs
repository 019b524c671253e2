/*
 * Answers the panel's requests for cells from a sliding cache of rows. When the panel reports a
 * region, the cache moves or fills its gaps by whole blocks, the region's entries are marked, and
 * those whose data is there get cells. The rest wait for FetchCallback, which stores the rows and
 * runs the same populating pass. A list number, raised at each reset, keeps late answers for an
 * old list out.
 */
namespace Shopvane;

/// <summary>Gives a <see cref="WQStreamingScrollPanel"/> its cells. Rows are fetched in blocks, and only those around the view are kept.</summary>
public class WQStreamingScrollPanelDataManager : Component
{
    public WQStreamingScrollPanel StreamingPanel;

    /// <summary>Shown when the list is empty.</summary>
    public SceneObject? NoDataObject;

    /// <summary>The object that supplies the rows; this one if empty.</summary>
    public SceneObject? StreamingScrollPanelInterfaceObject;

    public int CacheBlockCount = 3, CacheBlockSize = 20;
    public bool isVertical = true;

    /// <summary>Shown in place of the next row while its block is being fetched.</summary>
    public SceneObject? SpinnerTemplate;

    public SceneObject CellTemplate;

    /// <summary>
    /// Entry i stands for row _cacheOffset + i. The offset moves by whole blocks and stops at 0, so
    /// it stays a multiple of CacheBlockSize.
    /// </summary>
    private CacheEntry[] _cache = [];
    private int _cacheOffset, lists;
    private IWQStreamingScrollPanel? source;

    public override void Awake()
    {
        _cache = new CacheEntry[CacheBlockCount * CacheBlockSize];
        source = (StreamingScrollPanelInterfaceObject.Alive() ?? Owner).Get<IWQStreamingScrollPanel>();
        StreamingPanel.CellRectInvalidated += StreamingPanel_CellRectInvalidated;
    }

    public override void Start() => NoDataObject.Show(false);

    /// <summary>Fetches the list again.</summary>
    public void Reset(bool clearGrid)
    {
        // The cache goes first, because Clear(true) asks for cells at once and the handler then
        // fills the cache again. Cells are destroyed either way; the flag only decides on that
        // request.
        ResetCache();
        if (StreamingPanel != null)
            StreamingPanel.Clear(clearGrid);
    }

    public void ResetCache()
    {
        _cacheOffset = 0;
        lists++;
        Array.Clear(_cache);
    }

    private void StreamingPanel_CellRectInvalidated(int x, int y, int width, int height)
    {
        var start = StreamingPanel.GetDataIndexFromXY(x, y, isVertical);
        var count = width * height;
        var end = start + count;
        if (count > _cache.Length)
            throw new InvalidOperationException(
                "Invalidated region is larger than the cache size; please reduce the size of the StreamingPanel's virtual window.");
        if (start < _cacheOffset)
            MoveBack(start);
        else if (end > _cacheOffset + _cache.Length)
            MoveOn(end);
        else
            FetchMissing(start, end);
        // Marked only now, because Fetch replaces whole entries and would wipe the mark. The pass
        // after it serves rows that are cached already; the others get their cells in
        // FetchCallback.
        MarkCellsInvalid(start, end);
        PopulateInvalidatedCells();
    }

    private void MoveBack(int start)
    {
        // The list begins at 0, even if whole blocks would go further back.
        var shift = Math.Min(_cacheOffset, BlocksBeyond(_cacheOffset - start));
        // With blocks of 20, offset 40 and start 35, the shift is 20: kept entries move up by 20,
        // and rows 20 to 39 are fetched with the spinner at 39, next to the kept ones. A shift
        // beyond the cache's length keeps nothing.
        var fetched = Math.Min(_cache.Length, shift);
        Array.Copy(_cache, 0, _cache, fetched, _cache.Length - fetched);
        _cacheOffset -= shift;
        Fetch(0, fetched, _cacheOffset + fetched - 1);
    }

    private void MoveOn(int end)
    {
        var shift = BlocksBeyond(end - (_cacheOffset + _cache.Length));
        var fetched = Math.Min(_cache.Length, shift);
        Array.Copy(_cache, fetched, _cache, 0, _cache.Length - fetched);
        _cacheOffset += shift;
        Fetch(_cache.Length - fetched, _cache.Length, _cacheOffset + _cache.Length - fetched);
    }

    private void FetchMissing(int start, int end)
    {
        var (first, last) = (-1, -1);
        for (var i = start - _cacheOffset; i < end - _cacheOffset; i++)
            if (!_cache[i].Fetching && !_cache[i].Fetched)
                (first, last) = (first < 0 ? i : first, i);
        // Widened to whole blocks: with blocks of 20 and gaps from place 25 to 43, places 20 to 59
        // are fetched.
        if (first >= 0)
            Fetch(first / CacheBlockSize * CacheBlockSize, (last / CacheBlockSize + 1) * CacheBlockSize, _cacheOffset + first);
    }

    /// <summary>
    /// With blocks of 20, 5 rows give 20 and 20 rows give 40, as an exact multiple gets one more
    /// block.
    /// </summary>
    private int BlocksBeyond(int rows) => rows + CacheBlockSize - rows % CacheBlockSize;

    /// <param name="from">The first place in the cache.</param>
    /// <param name="to">The place after the last one.</param>
    /// <param name="spinner">The row that shows that its block is being fetched.</param>
    private void Fetch(int from, int to, int spinner)
    {
        for (var i = from; i < to; i++)
            _cache[i] = new CacheEntry { Fetching = true };
        if (SpinnerTemplate != null)
        {
            // Set after the loop, which replaces the entries. If the row lies outside the panel's
            // window, no spinner cell is made and removing it later does nothing.
            _cache[spinner - _cacheOffset].Spinner = true;
            StreamingPanel.CreateCellAtDataIndex(spinner, SpinnerTemplate, out _, isVertical);
        }
        NoDataObject.Show(false);
        var list = lists;
        source?.PerformFetch(_cacheOffset + from, to - from, (offset, limit, data) =>
        {
            // Rows that were asked for before the list was reset belong to the old one.
            if (this != null && list == lists)
                FetchCallback(offset, limit, data);
        });
    }

    private void FetchCallback(int fetchOffset, int fetchLimit, IReadOnlyList<object>? data)
    {
        for (var k = 0; k < fetchLimit; k++)
        {
            var place = fetchOffset + k - _cacheOffset;
            if (place < 0 || place >= _cache.Length)
                continue;
            // A row past the end of the data is stored as fetched with null, so it no longer
            // counts as missing and gets no cell.
            ref var entry = ref _cache[place];
            (entry.Data, entry.Fetching, entry.Fetched) = (data?.ElementAtOrDefault(k), false, true);
            if (!entry.Spinner)
                continue;
            entry.Spinner = false;
            var (x, y) = StreamingPanel.PlaceOf(fetchOffset + k, isVertical);
            StreamingPanel.RemoveCellAt(x, y);
        }
        PopulateInvalidatedCells();
        NoDataObject.Show(fetchOffset == 0 && data is null or { Count: 0 });
    }

    private void MarkCellsInvalid(int start, int end)
    {
        for (var i = Math.Max(0, start - _cacheOffset); i < Math.Min(_cache.Length, end - _cacheOffset); i++)
            _cache[i].Invalidated = true;
    }

    private void PopulateInvalidatedCells()
    {
        for (var i = 0; i < _cache.Length; i++)
        {
            ref var entry = ref _cache[i];
            if (!entry.Invalidated || entry.Fetching)
                continue;
            // Cleared even if no cell can be made, so a row without data or outside the window
            // isn't tried again until the panel asks for it.
            entry.Invalidated = false;
            if (entry.Data is not { } row || !StreamingPanel.CreateCellAtDataIndex(_cacheOffset + i, CellTemplate, out var cell, isVertical))
                continue;
            cell!.Name = $"{_cacheOffset + i:0000}";
            source?.PopulateCell(cell, row);
        }
    }

    /// <summary>
    /// With no flag set, the row hasn't been asked for; Array.Clear takes entries back to that
    /// state.
    /// </summary>
    private struct CacheEntry
    {
        public object? Data;

        /// <summary>Whether the row's cell was asked for.</summary>
        public bool Invalidated;

        public bool Spinner, Fetching, Fetched;
    }
}
