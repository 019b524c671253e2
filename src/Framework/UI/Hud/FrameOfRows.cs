namespace Shopvane;

/// <summary>A frame around a column of rows, which grows downwards with them.</summary>
public sealed class FrameOfRows : Component
{
    public Grid rows;

    /// <summary>The room above and below the rows together.</summary>
    public float border = 28f;

    /// <summary>The height of its upper edge.</summary>
    public float top;

    public override void LateUpdate()
    {
        var height = rows.ContentSize.Y + border;
        Owner.LocalScale = Owner.LocalScale with { Y = height };
        Owner.LocalPosition = Owner.LocalPosition with { Y = top - height / 2f };
    }
}
