using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A picture that gets its place on a shared page when it is first seen, and again after the pages were
/// emptied. In a small window it is kept at half its size, until it is seen from nearer.
/// </summary>
/// <param name="stored">Its pixels, with an edge around them.</param>
/// <param name="size">In pixels, without the edge.</param>
internal sealed class SharedPicture(StoredPicture stored, Vector2 size) : Texture((int)size.X, (int)size.Y, null)
{
    /// <summary>Stretched no more than this, a picture still looks sharp.</summary>
    private const float SharpEnough = 1.2f;

    private SharedPage? page;
    private Rect area;
    private int refill;
    private bool isHalf;

    /// <summary>Whether it is kept at its full size, which serves every scale.</summary>
    public bool IsWhole => !isHalf && page is not null && page.Refills == refill;

    /// <param name="scale">How many pixels of the screen one pixel of the picture covers.</param>
    public (SharedPage Page, Rect Area) Place(float scale)
    {
        var halfWillDo = scale * 2f <= SharpEnough;
        if (page is null || page.Refills != refill || isHalf && !halfWillDo)
        {
            isHalf = halfWillDo;
            (page, var x, var y) = SharedPages.Add(stored, isHalf ? 1 : 0);
            var (width, height) = ((float)page.Width, (float)page.Height);
            var (edge, own) = isHalf ? (StoredPicture.Edge / 2f, size / 2f) : (StoredPicture.Edge, size);
            area = new Rect((x + edge) / width, (y + edge) / height, own.X / width, own.Y / height);
            refill = page.Refills;
        }
        return (page, area);
    }
}
