using System.Numerics;

namespace Shopvane.Engine;

/// <summary>A picture that takes room on a shared page when it is first seen, and again after the pages were emptied.</summary>
/// <param name="stored">Its pixels, with an edge around them.</param>
/// <param name="size">In pixels, without the edge.</param>
internal sealed class SharedPicture(StoredPicture stored, Vector2 size) : Texture((int)size.X, (int)size.Y, null)
{
    private SharedPage? page;
    private Rect area;
    private int round;

    public (SharedPage Page, Rect Area) Place
    {
        get
        {
            if (page is null || page.Round != round)
            {
                (page, var x, var y) = SharedPages.Add(stored);
                const float side = SharedPage.Side;
                area = new Rect((x + StoredPicture.Edge) / side, (y + StoredPicture.Edge) / side, size.X / side, size.Y / side);
                round = page.Round;
            }
            return (page, area);
        }
    }
}
