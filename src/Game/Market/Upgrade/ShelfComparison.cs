namespace Shopvane;

/// <summary>How many shelves of a kind the market has, and how many it will have.</summary>
[Authored]
public class ShelfComparison
{
    public Label now;
    public Label next;

    /// <summary>Shown when there will be more.</summary>
    public SceneObject more;

    public void Show(int now, int next)
    {
        this.now.Text = $"{now}";
        this.next.Text = $"{next}";
        more.Active = now != next;
        if (now == next)
            this.next.color = this.now.color;
    }
}
