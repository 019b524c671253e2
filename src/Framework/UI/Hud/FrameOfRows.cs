namespace Shopvane;

/// <summary>A frame around a column of rows. It grows downwards with them.</summary>
public sealed class FrameOfRows : Component
{
    public Grid rows;

    /// <summary>Above and below the rows, together.</summary>
    public float border = 28f;

    /// <summary>Where it begins.</summary>
    public float top;

    public override void LateUpdate()
    {
        var height = rows.ContentSize.Y + border;
        Owner.LocalScale = Owner.LocalScale with { Y = height };
        Owner.LocalPosition = Owner.LocalPosition with { Y = top - height / 2f };
    }
}
