namespace Shopvane.Engine;

/// <summary>A picture that takes room on a shared page when it is first seen, and again after the pages were emptied.</summary>
internal sealed class SharedPicture(Texture source, Rect inSource) : Texture((int)inSource.Width, (int)inSource.Height, null)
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
                (page, area) = SharedPages.Add(source, inSource);
                round = page.Round;
            }
            return (page, area);
        }
    }
}
